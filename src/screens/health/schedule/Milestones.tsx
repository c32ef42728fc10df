import {StyleSheet, View} from 'react-native'
import type {MaintenanceSpec} from '@/api/maintenanceSchedule'
import {Card} from '@/components/cards/Card'
import {Ground} from '@/components/cards/Ground'
import {Chevron} from '@/components/icons/Chevron'
import {Tag} from '@/components/labels/Tag'
import {space, tintOn} from '@/components/look'
import {SectionTitle} from '@/components/page/SectionTitle'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useFormat} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {ItemRow} from './ItemRow'
import {checkpointsOf, type Position} from './position'

type Props = {
  spec: MaintenanceSpec
  position: Position | null | undefined
  /** The checkpoints whose work is shown. */
  opened: readonly number[]
  onOpen(checkpoints: number[]): void
}

/** What falls due at which odometer reading. */
export function Milestones({spec, position, opened, onOpen}: Props) {
  const t = useT()
  const checkpoints = checkpointsOf(spec)
  if (!checkpoints.length) return null
  return (
    <>
      <SectionTitle style={styles.heading}>
        {t('maintenance_schedule.milestones_title')}
      </SectionTitle>
      <Card style={styles.card}>
        {checkpoints.map((checkpoint, place) => {
          const items = spec.by_km[checkpoint] ?? []
          const isOpen = opened.includes(checkpoint)
          const others = opened.filter(other => other !== checkpoint)
          return (
            <View key={checkpoint}>
              <Head
                checkpoint={checkpoint}
                count={items.length}
                isFirst={place === 0}
                isNext={checkpoint === position?.next_checkpoint}
                isOpen={isOpen}
                onPress={() => onOpen(isOpen ? others : [...others, checkpoint])}
              />
              {isOpen &&
                items.map(item => <ItemRow key={item.hang_muc} item={item} position={position} />)}
            </View>
          )
        })}
      </Card>
    </>
  )
}

type HeadProps = {
  checkpoint: number
  count: number
  isFirst: boolean
  isNext: boolean
  isOpen: boolean
  onPress(): void
}

function Head({checkpoint, count, isFirst, isNext, isOpen, onPress}: HeadProps) {
  const t = useT()
  const {formatKm} = useFormat()
  const {surface, border, warning} = useColors()
  return (
    <Ground color={isNext ? tintOn(surface, warning, 0x18 / 0xff) : surface}>
      <Touch
        aria-expanded={isOpen}
        onPress={onPress}
        style={[styles.head, !isFirst && {borderTopWidth: 1, borderTopColor: border}]}
      >
        <View style={styles.words}>
          <Text bold>{formatKm(checkpoint)}</Text>
          {isNext && <Tag label={t('maintenance_schedule.next_checkpoint')} color={warning} />}
          <Text kind="small" tone="quiet" style={styles.count}>
            {t('maintenance_schedule.n_items', {n: count})}
          </Text>
        </View>
        <Chevron expanded={isOpen} />
      </Touch>
    </Ground>
  )
}

const styles = StyleSheet.create({
  heading: {marginTop: space.s},
  card: {padding: 0, overflow: 'hidden'},
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.s,
  },
  words: {flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.s},
  count: {marginLeft: 'auto'},
})
