import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {AddButton} from '@/components/AddButton'
import {Card} from '@/components/Card'
import {ClosableTitle} from '@/components/ClosableTitle'
import {type} from '@/components/look'
import {Notice} from '@/components/Notice'
import {RecordList} from '@/components/RecordList'
import {Segments} from '@/components/Segments'
import {StatBox, StatRow} from '@/components/StatBox'
import {formatEconomy, formatKm, formatVND} from '@/region'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {useSampleText} from './samples'

export function FigureSamples() {
  const say = useSampleText()
  const region = useRegion()
  const {primary, warning, success} = useColors()
  const [view, setView] = useState<'all' | 'month'>('all')
  return (
    <>
      <ClosableTitle title={say('odometer.edit_title')} onClose={() => setView('all')} />
      <Segments
        choices={[
          {id: 'all', label: say('refuels.view_all')},
          {id: 'month', label: say('refuels.filter_by_month')},
        ]}
        selectedId={view}
        onSelect={id => setView(id)}
      />
      <StatRow>
        <StatBox label={say('refuels.consumption_avg')} value={`~${formatEconomy(6.84, region)}`} />
        <StatBox label={say('odometer.current')} value={formatKm(145_210, region)} />
        <StatBox
          label={say('refuels.total_cost')}
          value={formatVND(30_527_000, region)}
          valueColor={primary}
        />
      </StatRow>
      <Notice icon="magic" color={success} text={say('refuels.full_tank_hint')} />
      <Notice
        icon="exclamation-triangle"
        color={warning}
        text={say('odometer.tracking_warn_body')}
      />
    </>
  )
}

const MOST = 30

/** With another page to load, which then fails once. */
export function RecordSamples() {
  const say = useSampleText()
  const region = useRegion()
  const {text} = useColors()
  const [count, setCount] = useState(0)
  const [state, setState] = useState<'idle' | 'loading' | 'failed'>('failed')

  function load(more: number) {
    setState('loading')
    setTimeout(() => {
      setCount(count + more)
      setState(count === 10 && state !== 'failed' ? 'failed' : 'idle')
    }, 800)
  }

  return (
    <View style={styles.frame}>
      <RecordList
        items={Array.from({length: count}, (_, id) => ({id}))}
        keyOf={({id}) => String(id)}
        renderItem={({id}) => (
          <Card>
            <Text style={[type.body, {color: text}]}>{formatKm(45_210 - 300 * id, region)}</Text>
          </Card>
        )}
        pages={{
          isLoading: state === 'loading',
          isMissing: state === 'failed',
          hasMore: count < MOST,
          isRefreshing: false,
          more: () => load(10),
          retry: () => load(10),
          refresh: () => setCount(0),
        }}
        emptyIcon="road"
        emptyText={say('odometer.empty')}
      />
      <AddButton label={say('odometer.add_title')} onPress={() => load(1)} />
    </View>
  )
}

const styles = StyleSheet.create({frame: {height: 420}})
