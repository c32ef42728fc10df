import type {StyleProp, TextStyle} from 'react-native'
import {Span, Text} from '../Text'

type Props = {name: string; date: string | null | undefined; style?: StyleProp<TextStyle>}

/** Which day the rows below it are from: "Yesterday · 31/12/2026". */
export const DayTitle = ({name, date, style}: Props) => (
  <Text bold role="heading" style={style}>
    {name}
    <Span kind="small" tone="quiet">
      {` · ${date}`}
    </Span>
  </Text>
)
