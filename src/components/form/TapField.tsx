import {type ReactNode, useRef} from 'react'
import {type StyleProp, StyleSheet, type View, type ViewStyle} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from '../icons/Icon'
import {GroundColor} from '../ink'
import {Text} from '../Text'
import {Touch} from '../Touch'
import {useBox} from './box'
import {useLabel} from './Labelled'
import {useRefusedField} from './useRefusedField'

type Props = {
  text: string | null | undefined
  placeholder?: string
  icon?: IconName
  onPress(): void
  disabled?: boolean
  style?: StyleProp<ViewStyle>
  /** Drawn in place of the text, which is still read out. */
  children?: ReactNode
}

/** Looks like a text field and opens something to pick from. */
export function TapField({
  text,
  placeholder = '',
  icon = 'chevron-down',
  onPress,
  disabled,
  style,
  children,
}: Props) {
  const {textSecondary} = useColors()
  const label = useLabel()
  const field = useRef<View>(null)
  useRefusedField(field)
  const {box, ground, placeholder: faint} = useBox({error: label?.error})
  return (
    <Touch
      ref={field}
      label={[label?.text, text || placeholder].filter(Boolean).join(', ')}
      disabled={disabled}
      onPress={() => {
        label?.onEdit()
        onPress()
      }}
      style={[box, styles.row, style]}
    >
      <GroundColor value={ground}>
        {children ?? (
          <Text kind="value" color={text ? undefined : faint} style={styles.text}>
            {text || placeholder}
          </Text>
        )}
      </GroundColor>
      {!disabled && <Icon name={icon} size={15} color={textSecondary} />}
    </Touch>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 10},
  text: {flex: 1},
})
