import type {ReactElement, ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'
import type {IconName} from '@/components/icons/Icon'
import {IconBadge} from '@/components/icons/IconBadge'
import {IconText} from '@/components/icons/IconText'
import {Tag} from '@/components/labels/Tag'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {formatStationDist} from '@/region/stationDistance'
import {useColors} from '@/stores/theme'
import {openMapsDirections} from './directions'

type Props = {
  icon: IconName
  name: string
  address: string | null | undefined
  metres: number | string | null | undefined
  lat: number | null | undefined
  lng: number | null | undefined
  /** A tap on the card drives there. */
  opensDirections?: boolean
  /** What else is known of the place. */
  facts?: ReactElement[]
  /** What else can be done there, beside driving to it. */
  children?: ReactNode
}

/** A place that one can drive to. */
export function NearbyCard({icon, name, address, metres, lat, lng, ...props}: Props) {
  const {opensDirections, facts, children} = props
  const t = useT()
  const {textSecondary} = useColors()
  const distance = formatStationDist(metres)
  const badge = distance && <Tag label={distance} color={textSecondary} />
  // Beside a large badge, a name would have half a line.
  const isBadgeBelow = useLetterSize() > 1.5
  const drive = lat != null && lng != null ? () => openMapsDirections(lat, lng) : undefined
  const Place = opensDirections && drive ? Touch : View
  return (
    <Card style={styles.card}>
      <Place onPress={drive} style={styles.place}>
        <IconBadge icon={icon} />
        <View style={styles.words}>
          <Text kind="strong" numberOfLines={2}>
            {name}
          </Text>
          {!!address && (
            <IconText kind="small" tone="quiet" numberOfLines={2} icon="map-marker-alt">
              {address}
            </IconText>
          )}
          {isBadgeBelow && <View style={styles.below}>{badge}</View>}
        </View>
        {!isBadgeBelow && badge}
      </Place>
      {!!facts?.length && <View style={styles.facts}>{facts}</View>}
      <View style={styles.buttons}>
        {drive && (
          <Button
            small
            icon="directions"
            label={t('nearby_stations.directions')}
            onPress={drive}
            style={styles.button}
          />
        )}
        {children}
      </View>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.m},
  place: {flexDirection: 'row', alignItems: 'flex-start', gap: space.m},
  words: {flex: 1, gap: 2},
  below: {flexDirection: 'row'},
  facts: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
  buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  button: {flexGrow: 1},
})
