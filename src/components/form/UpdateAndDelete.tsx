import {StyleSheet} from 'react-native'
import {type TextKey, useT} from '@/i18n'
import type {TextParams} from '@/i18n/fillIn'
import {Button} from '../buttons/Button'
import {confirm} from '../dialogs/dialogs'
import {FieldRow} from './FieldRow'

type Props = {
  /** In place of "Update". */
  label?: string
  /** Which of the two is under way. */
  sending: 'update' | 'delete' | undefined
  onUpdate(): void
  /** Absent for a record that can't be deleted. */
  deletion?: {title: TextKey; message: TextKey; params?: TextParams; onConfirm(): void}
}

/** The buttons at the end of a stored record's form. */
export function UpdateAndDelete({label, sending, onUpdate, deletion}: Props) {
  const t = useT()
  return (
    <FieldRow>
      <Button
        label={label ?? t('common.update')}
        busy={sending === 'update'}
        disabled={sending === 'delete'}
        onPress={onUpdate}
        style={styles.high}
      />
      {deletion && (
        <Button
          kind="danger"
          label={t('common.delete')}
          busy={sending === 'delete'}
          disabled={sending === 'update'}
          onPress={() => confirm({...deletion, action: 'common.delete', isDestructive: true})}
          style={styles.high}
        />
      )}
    </FieldRow>
  )
}

// The one on amber has larger letters.
const styles = StyleSheet.create({high: {flexGrow: 1}})
