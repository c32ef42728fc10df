import {type ReactNode, useState} from 'react'
import {ScrollView, type StyleProp, StyleSheet, type ViewStyle} from 'react-native'
import {useColors} from '@/stores/theme'
import {Ground} from '../cards/Ground'
import {Overlay} from '../dialogs/Overlay'
import {CONTENT_WIDTH, radius, space} from '../look'
import {Touch} from '../Touch'

type Props<Choice extends {id: number}> = {
  /** What is chosen here. */
  label: string
  choices: readonly Choice[]
  selectedId: number
  onSelect(id: number): void
  renderChoice(choice: Choice, isSelected: boolean): ReactNode
  /** The place and look of the list. */
  style?: StyleProp<ViewStyle>
  /** What shows the choice and, once pressed, opens the list. */
  children(opener: {'aria-expanded': boolean; onPress(): void}): ReactNode
}

/** One of a few, from a list that lies over the screen until a tap. */
export function DropDown<Choice extends {id: number}>(props: Props<Choice>) {
  const {label, choices, selectedId, onSelect, renderChoice, style, children} = props
  const {surface, border} = useColors()
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  return (
    <>
      {children({'aria-expanded': isOpen, onPress: () => setOpen(true)})}
      <Overlay visible={isOpen} onClose={close} onTapBeside={close} style={styles.screen}>
        <Ground
          role="dialog"
          aria-label={label}
          color={surface}
          style={[styles.list, {borderColor: border}, style]}
        >
          <ScrollView role="radiogroup">
            {choices.map(choice => {
              const isSelected = choice.id === selectedId
              return (
                <Touch
                  key={choice.id}
                  role="radio"
                  aria-checked={isSelected}
                  onPress={() => {
                    onSelect(choice.id)
                    close()
                  }}
                  style={styles.choice}
                >
                  {renderChoice(choice, isSelected)}
                </Touch>
              )
            })}
          </ScrollView>
        </Ground>
      </Overlay>
    </>
  )
}

const styles = StyleSheet.create({
  screen: {alignItems: 'center', justifyContent: 'center', padding: space.l},
  list: {
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    maxHeight: '100%',
    paddingVertical: space.s,
    borderWidth: 1,
    borderRadius: radius.l,
  },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.m,
  },
})
