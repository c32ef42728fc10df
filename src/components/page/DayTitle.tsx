import type {StyleProp, TextStyle} from 'react-native'
import {displayDate} from '@/region/day'
import {Span, Text} from '../Text'
import {useDayTitle} from './useDayTitle'

type Props = {
  /** As YYYY-MM-DD. */
  day: string
  style?: StyleProp<TextStyle>
}

/** Which day the rows below it are from: "Yesterday · 31/12/2026". */
export const DayTitle = ({day, style}: Props) => (
  <Text bold role="heading" style={style}>
    {useDayTitle(day)}
    <Span kind="small" tone="quiet">
      {` · ${displayDate(day)}`}
    </Span>
  </Text>
)
