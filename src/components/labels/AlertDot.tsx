import {StyleSheet, View} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {radius} from '../look'

/** Marks which one of several wants to be looked at. */
export function AlertDot() {
  const t = useT()
  const {error} = useColors()
  return (
    <View
      role="img"
      aria-label={t('dashboard.health_band_warn')}
      style={[styles.dot, {backgroundColor: error}]}
    />
  )
}

const styles = StyleSheet.create({dot: {width: 8, height: 8, borderRadius: radius.round}})
