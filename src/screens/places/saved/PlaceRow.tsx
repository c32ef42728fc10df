import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import type {IconName} from '@/components/icons/Icon'
import {IconBadge} from '@/components/icons/IconBadge'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'

type Props = {
  icon: IconName
  color: string
  label: string
  /** Where it is. */
  address?: string | null
  onPress(): void
  /** At the right end, beside what the row itself does. */
  children?: ReactNode
}

/** One place, or what else a list of places offers. */
export const PlaceRow = ({icon, color, label, address, onPress, children}: Props) => (
  <View style={styles.row}>
    <Touch onPress={onPress} style={styles.place}>
      <IconBadge icon={icon} color={color} />
      <View style={styles.words}>
        <Text kind="strong" numberOfLines={2}>
          {label}
        </Text>
        {!!address && (
          <Text kind="small" tone="quiet" numberOfLines={2}>
            {address}
          </Text>
        )}
      </View>
    </Touch>
    {children}
  </View>
)

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  place: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingVertical: space.s,
  },
  words: {flex: 1},
})
