import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {useVehicleHealth} from '@/api/health'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import {ScoreBadge} from '@/components/labels/ScoreBadge'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {scoreBand, scoreColor} from '@/services/healthScore'
import {useHealthNow} from '@/services/obd/troubleCodes/healthNow'
import {useColors} from '@/stores/theme'

/** The vehicle's health score by its records; nothing where there is none. */
export function ProfileScore({vehicleId}: {vehicleId: number}) {
  const t = useT()
  const {textSecondary} = useColors()
  const navigation = useNavigation()
  const health = useHealthNow(vehicleId, useVehicleHealth(vehicleId).data)
  const score = Number(health?.score?.total ?? health?.health_score ?? Number.NaN)
  if (Number.isNaN(score)) return null
  const color = scoreColor(score)
  return (
    <Card onPress={() => navigation.navigate('Health', {vehicleId})} style={styles.card}>
      <ScoreBadge score={score} size="sm" color={color} mutedColor={textSecondary} />
      <View style={styles.words}>
        <Text kind="strong">{t('obd.profile_score_title')}</Text>
        <Text bold kind="small" color={color}>
          {scoreBand(score)}
        </Text>
      </View>
      <Chevron />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  words: {flex: 1},
})
