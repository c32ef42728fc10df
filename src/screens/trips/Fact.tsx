import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'

/** A small one about a trip. */
export const Fact = ({icon, text}: {icon: IconName; text: string}) => (
  <IconText kind="small" tone="quiet" icon={icon}>
    {text}
  </IconText>
)
