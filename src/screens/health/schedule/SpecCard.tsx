import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {MaintenanceSpec, ScheduleItem} from '@/api/maintenanceSchedule'
import {Card} from '@/components/cards/Card'
import {Labelled} from '@/components/form/Labelled'
import {OdometerInput} from '@/components/form/OdometerInput'
import {Tag} from '@/components/labels/Tag'
import {space} from '@/components/look'
import {Fold} from '@/components/page/Fold'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {inputToKm} from '@/region'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {ItemRow} from './ItemRow'
import {Milestones} from './Milestones'
import {PositionBox} from './PositionBox'
import {checkpointsOf, type Position, positionAt} from './position'
import {SourceLegend} from './SourceDot'

/** What one version of the model needs, and where the owner's vehicle stands, or any odometer reading. */
export function SpecCard({spec}: {spec: MaintenanceSpec}) {
  const t = useT()
  const region = useRegion()
  const checkpoints = checkpointsOf(spec)
  const positionOf = (text: string) => positionAt(inputToKm(text, region), checkpoints)
  const [odometer, setOdometer] = useState('')
  const typed = positionOf(odometer)
  const position = typed ?? spec.personalization
  const [opened, open] = useState(() => listed(position?.next_checkpoint))

  function enter(text: string) {
    setOdometer(text)
    const now = positionOf(text)
    if (now && (!typed || now.next_checkpoint !== typed.next_checkpoint)) {
      open(listed(now.next_checkpoint))
    }
  }

  return (
    <>
      <Kind spec={spec} />
      <SourceLegend />
      {position && <PositionBox position={position} />}
      <Labelled label={t('maintenance_schedule.manual_odo_label')}>
        <OdometerInput
          placeholder={t('maintenance_schedule.manual_odo_placeholder')}
          value={odometer}
          onChangeText={enter}
        />
      </Labelled>
      <CollapsibleSection
        title={t('maintenance_schedule.routine_title')}
        items={spec.routine}
        position={position}
      />
      <Milestones spec={spec} position={position} opened={opened} onOpen={open} />
      <CollapsibleSection
        title={t('maintenance_schedule.by_time')}
        items={spec.by_time}
        position={position}
      />
    </>
  )
}

const listed = (checkpoint: number | null | undefined): number[] =>
  checkpoint == null ? [] : [checkpoint]

function Kind({spec: {year_label, is_ev, is_hybrid}}: {spec: MaintenanceSpec}) {
  const t = useT()
  const {primary, success, textSecondary} = useColors()
  return (
    <View style={styles.kind}>
      <Tag label={year_label} color={textSecondary} />
      {is_ev ? (
        <Tag label={`⚡ ${t('vehicles.fuel_electric')}`} color={primary} />
      ) : (
        is_hybrid && <Tag label={t('vehicles.fuel_hybrid')} color={success} />
      )}
    </View>
  )
}

type SectionProps = {
  title: string
  items: readonly ScheduleItem[]
  position: Position | null | undefined
}

function CollapsibleSection({title, items = [], position}: SectionProps) {
  const t = useT()
  if (!items.length) return null
  return (
    <Card style={styles.section}>
      <Fold
        head={
          <View style={styles.head}>
            <Text kind="strong" style={styles.title}>
              {title}
            </Text>
            <Text kind="small" tone="quiet">
              {t('maintenance_schedule.n_items', {n: items.length})}
            </Text>
          </View>
        }
      >
        {items.map(item => (
          <ItemRow key={item.hang_muc} item={item} position={position} />
        ))}
      </Fold>
    </Card>
  )
}

const styles = StyleSheet.create({
  kind: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  section: {padding: 0},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.s},
  title: {flexGrow: 1},
})
