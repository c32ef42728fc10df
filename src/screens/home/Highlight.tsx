import {StyleSheet, View} from 'react-native'
import {CloseButton} from '@/components/buttons/CloseButton'
import {GradientCard} from '@/components/cards/GradientCard'
import {Icon} from '@/components/icons/Icon'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

type Props = {
  title: string
  /** Beside the title, where there is room. */
  note?: string
  /** Below it, in small letters. */
  details?: string
  /** It can't wait at all. */
  isDue: boolean
  onPress(): void
  /** Absent where it mustn't be put off. */
  onClose?(): void
}

/** The one thing about the vehicle that comes first. */
export function Highlight({title, note, details, isDue, onPress, onClose}: Props) {
  const t = useT()
  const {warning} = useColors()
  const looks = isDue ? DUE : {...SOON, edge: warning, icon: warning}
  return (
    <GradientCard shade={looks.shade} style={[styles.card, {borderColor: looks.edge}]}>
      <Touch onPress={onPress} style={styles.row}>
        <View style={[styles.mark, {backgroundColor: tint(looks.icon, 0.18)}]}>
          <Icon name="exclamation-triangle" size={16} color={looks.icon} />
        </View>
        <View style={styles.words}>
          <Text bold kind="tiny" color={looks.icon} style={styles.label}>
            {t('home.highlight')}
          </Text>
          <View style={styles.what}>
            <Text bold color="#ffffff">
              {title}
            </Text>
            {!!note && <Text color="#cbd5e1">{note}</Text>}
          </View>
          {!!details && (
            <Text kind="small" color="#cbd5e1">
              {details}
            </Text>
          )}
        </View>
      </Touch>
      {onClose && (
        <CloseButton of={`${t('home.highlight')}, ${title}`} color="#cbd5e1" onPress={onClose} />
      )}
    </GradientCard>
  )
}

const DUE = {shade: ['#991b1b', '#7f1d1d'], edge: '#ef4444', icon: '#fca5a5'} as const
const SOON = {shade: ['#334155', '#1e293b']} as const

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', borderWidth: 1},
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingVertical: space.s,
    paddingHorizontal: space.l,
  },
  mark: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  words: {flex: 1},
  label: {letterSpacing: 1},
  what: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.s},
})
