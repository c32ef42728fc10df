import type {ViewStyle} from 'react-native'
import type {Chrome} from '../palette'

/** Of each layout's own ground. */
export const page: ViewStyle = {
  flexGrow: 1,
  minHeight: 220,
  padding: 16,
  alignItems: 'center',
  justifyContent: 'center',
}

/** What the cockpit around a layout takes over of its colours. */
export const chromeOf = ({bg, text, textDim, border}: Chrome): Chrome => ({
  bg,
  text,
  textDim,
  border,
})
