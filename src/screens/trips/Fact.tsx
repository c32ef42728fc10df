import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'

/** A figure of a trip in small letters, with its icon. */
export const Fact = ({icon, text}: {icon: IconName; text: string}) => (
  <IconText kind="small" tone="quiet" icon={icon}>
    {text}
  </IconText>
)
