import {useNavigation} from '@react-navigation/native'
import {StyleSheet} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {useT} from '@/i18n'

/** The end of a reminder of a code that was cleared: nothing else tells that its cause was repaired. */
export function LogRepair({vehicleId}: {vehicleId: number}) {
  const t = useT()
  const navigation = useNavigation()
  return (
    <Button
      small
      icon="wrench"
      label={t('obd.log_repair')}
      onPress={() => navigation.navigate('AddService', {vehicleId, loai: 'sua_chua'})}
      style={styles.button}
    />
  )
}

const styles = StyleSheet.create({button: {alignSelf: 'flex-start'}})
