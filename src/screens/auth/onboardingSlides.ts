import type {IconName} from '@/components/Icon'
import type {TextKey} from '@/i18n'

export type Slide = {icon: IconName; titleKey: TextKey; textKey: TextKey}

export const SLIDES: readonly Slide[] = [
  {icon: 'microchip', titleKey: 'onboarding.s1_title', textKey: 'onboarding.s1_desc'},
  {icon: 'stethoscope', titleKey: 'onboarding.s2_title', textKey: 'onboarding.s2_desc'},
  {icon: 'wallet', titleKey: 'onboarding.s3_title', textKey: 'onboarding.s3_desc'},
  {icon: 'route', titleKey: 'onboarding.s4_title', textKey: 'onboarding.s4_desc'},
  {icon: 'bell', titleKey: 'onboarding.s5_title', textKey: 'onboarding.s5_desc'},
  {icon: 'camera', titleKey: 'onboarding.s6_title', textKey: 'onboarding.s6_desc'},
  {icon: 'robot', titleKey: 'onboarding.s7_title', textKey: 'onboarding.s7_desc'},
]
