import {StyleSheet, View} from 'react-native'
import {getAdMobBannerAdUnitId, useAdMob} from './adMob'

export function AdMobBanner() {
  const adMob = useAdMob()
  const unitId = getAdMobBannerAdUnitId()
  if (!adMob || !unitId) return null
  return (
    <View style={styles.row}>
      <adMob.Banner
        unitId={unitId}
        onError={error => console.warn('AdMob banner failed to load:', error)}
      />
    </View>
  )
}

const styles = StyleSheet.create({row: {width: '100%', alignItems: 'center'}})
