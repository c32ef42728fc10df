import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {PID_CATEGORY, PID_CATEGORY_ORDER} from '@/services/obd/pidRegistry'
import {useColors} from '@/stores/theme'
import {PARAMETERS} from './parameters'

const GROUPS = PID_CATEGORY_ORDER.map(category => ({
  category,
  pids: PARAMETERS.map(({pid}) => pid).filter(pid => PID_CATEGORY[pid] === category),
})).filter(({pids}) => pids.length > 0)

/** How many values of each group this car supports. */
export function Coverage({supported}: {supported: ReadonlySet<string>}) {
  const t = useT()
  const {border, primary, success} = useColors()
  return (
    <Card style={styles.card}>
      <Text role="heading" kind="strong">
        {t('obd.tech_coverage_title')}
      </Text>
      {GROUPS.map(({category, pids}) => {
        const known = pids.filter(pid => supported.has(pid)).length
        const isWhole = known === pids.length
        return (
          <View key={category} accessible style={styles.group}>
            <View style={styles.words}>
              <Text kind="small" style={styles.name}>
                {t(`obd.pid_group_${category}`)}
              </Text>
              <Text bold kind="small">{`${known}/${pids.length}`}</Text>
            </View>
            <View style={[styles.bar, {backgroundColor: border}]}>
              <View
                style={{
                  width: `${Math.round((known / pids.length) * 100)}%`,
                  height: '100%',
                  backgroundColor: isWhole ? success : primary,
                }}
              />
            </View>
          </View>
        )
      })}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.m},
  group: {gap: space.xs},
  words: {flexDirection: 'row', gap: space.m},
  name: {flex: 1},
  bar: {height: 6, borderRadius: radius.round, overflow: 'hidden'},
})
