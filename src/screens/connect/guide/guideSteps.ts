import type {IconName} from '@/components/icons/Icon'
import type {TextKey} from '@/i18n'
import type {AdapterInReach} from '@/services/obd/connection/connection'
import type {SceneName} from './scenes'

type Step = {
  scene: SceneName
  /** With `brand` for a company's logo. */
  icon: {name: IconName; brand?: boolean}
  title: TextKey
  text: TextKey
}

const PLUG_IN: Step = {
  scene: 'port',
  icon: {name: 'plug'},
  title: 'obd.guide_s1_title',
  text: 'obd.guide_s1_desc',
}
const bluetooth = {name: 'bluetooth-b', brand: true} as const

/** How an adapter is connected for the first time. */
export const STEPS: Record<AdapterInReach['transport'], readonly Step[]> = {
  ble: [
    PLUG_IN,
    {
      scene: 'light',
      icon: {name: 'lightbulb'},
      title: 'obd.guide_s2_title',
      text: 'obd.guide_s2_desc',
    },
    {
      scene: 'key',
      icon: {name: 'key'},
      title: 'obd.guide_s3_title',
      text: 'obd.guide_s3_desc',
    },
    {
      scene: 'search',
      icon: bluetooth,
      title: 'obd.guide_s4_title',
      text: 'obd.guide_s4_desc',
    },
  ],
  classic: [
    PLUG_IN,
    {
      scene: 'settings',
      icon: bluetooth,
      title: 'obd.classic_guide_s2_title',
      text: 'obd.classic_guide_s2_desc',
    },
    {
      scene: 'pin',
      icon: {name: 'key'},
      title: 'obd.classic_guide_s3_title',
      text: 'obd.classic_guide_s3_desc',
    },
    {
      scene: 'pick',
      icon: {name: 'link'},
      title: 'obd.classic_guide_s4_title',
      text: 'obd.classic_guide_s4_desc',
    },
  ],
}
