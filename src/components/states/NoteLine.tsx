import {StyleSheet} from 'react-native'
import type {IconName} from '../icons/Icon'
import {IconText} from '../icons/IconText'
import {space} from '../look'

type Props = {icon: IconName; text: string; warning?: boolean}

/** A line that says something about the field above it. */
export const NoteLine = ({icon, text, warning}: Props) => (
  <IconText
    kind="small"
    tone={warning ? 'warning' : 'quiet'}
    role={warning ? 'alert' : undefined}
    icon={icon}
    style={styles.line}
  >
    {text}
  </IconText>
)

const styles = StyleSheet.create({
  line: {marginTop: space.xs},
})
