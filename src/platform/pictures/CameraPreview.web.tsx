import {useEffect, useImperativeHandle, useState} from 'react'
import {Image, View} from 'react-native'
import {simulatedPhone} from '../simulated/phone'
import type {CameraPreviewProps} from './types'

const {pictures} = simulatedPhone

export function CameraPreview({ref, style}: CameraPreviewProps) {
  const [uri, setUri] = useState(pictures.view)
  useEffect(() => pictures.rewind, [])
  useImperativeHandle(ref, () => ({
    async still(quality) {
      const still = await pictures.still(quality)
      setUri(pictures.view())
      return still
    },
  }))
  return (
    <View style={style}>
      <Image source={{uri}} resizeMode="cover" style={{flex: 1}} />
    </View>
  )
}
