import type {Finding} from '@/data/findings'

/** What the rules find of an engine that is too hot. */
export const overheating: Finding = {
  ruleId: 'engine-overheat',
  severity: 'critical',
  can_drive: 'stop',
  title_vi: '',
  action_vi: '',
  beta: false,
}
