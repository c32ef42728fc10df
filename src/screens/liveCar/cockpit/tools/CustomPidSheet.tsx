import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Dialog} from '@/components/dialogs/Dialog'
import {Icon} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import type {CustomPidDefinition} from '@/data/customPids/definition'
import {useT} from '@/i18n'
import {formatShort} from '@/region'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'
import {useColors} from '@/stores/theme'
import {nameOf, signOf} from './ownValues'

type Props = {
  visible: boolean
  onClose(): void
  /** What this make and model may tell. */
  defs: readonly CustomPidDefinition[]
}

/** The manufacturer's own readings, as they come in. */
export function CustomPidSheet({visible, onClose, defs}: Props) {
  const t = useT()
  if (!visible) return null
  return (
    <Dialog
      title={t('obd.custom_pid_sheet_title')}
      subtitle={t('obd.custom_pid_sheet_hint')}
      onClose={onClose}
    >
      <Readings defs={defs} />
    </Dialog>
  )
}

type Values = Record<string, number | null>

/** Lives as long as the sheet is open, and starts with nothing read. */
function Readings({defs}: Pick<Props, 'defs'>) {
  const t = useT()
  const {border} = useColors()
  const [values, setValues] = useState<Values>({})
  useEffect(() => {
    obdLiveMonitor.hastenCustomPids()
    return obdLiveMonitor.onCustomPidSnapshot(read => setValues(old => ({...old, ...read.values})))
  }, [])
  return (
    <View>
      {[...new Set(defs.map(def => nameOf(def, t)))].map(name => (
        <View key={name} style={[styles.row, {borderTopColor: border}]}>
          <Reading name={name} defs={defs.filter(def => nameOf(def, t) === name)} values={values} />
        </View>
      ))}
    </View>
  )
}

type ReadingProps = Pick<Props, 'defs'> & {name: string; values: Values}

/** Several requests may ask for one value; which of them a car answers is seen only here. */
function Reading({name, defs, values}: ReadingProps) {
  const t = useT()
  const shown = defs.find(({id}) => values[id] != null) ?? defs[0]
  if (!shown) return null
  const value = values[shown.id]
  return (
    <>
      <Text numberOfLines={1} style={styles.label}>
        {name}
      </Text>
      {shown.experimental && (
        <View
          role="img"
          aria-label={t('obd_coverage.odometer_experimental')}
          accessibilityHint={t('obd_coverage.odometer_experimental_note')}
        >
          <Icon name="exclamation-triangle" size={12} color="#F59E0B" />
        </View>
      )}
      <Text bold style={styles.value}>
        {value == null ? '-' : `${formatShort(value, 1)} ${signOf(shown)}`.trim()}
      </Text>
    </>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingVertical: space.s,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  label: {flexShrink: 1},
  value: {marginLeft: 'auto'},
})
