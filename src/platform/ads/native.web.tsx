import {useEffect, useRef} from 'react'
import {Text, View} from 'react-native'
import {simulatedPhone} from '../simulated/phone'
import type {BannerProps, NativeAdPartProps, NativeAdViewProps} from './types'

const {operations} = simulatedPhone

const banner = {
  width: '100%',
  height: 56,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: '#e2e8f0',
} as const

export function Banner({unitId, onError}: BannerProps) {
  const tell = useRef(onError)
  useEffect(() => {
    operations.run('ads.banner', [unitId], () => {}).catch(error => tell.current(error))
  }, [unitId])
  return (
    <View style={banner}>
      <Text style={{color: '#334155'}}>Ad banner</Text>
    </View>
  )
}

export const NativeAdView = ({style, children}: NativeAdViewProps) => (
  <View style={style}>{children}</View>
)

export const NativeAdPart = ({children}: NativeAdPartProps) => children
