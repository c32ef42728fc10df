import {CameraView} from 'expo-camera'
import {useImperativeHandle, useRef} from 'react'
import type {CameraPreviewProps} from './types'

export function CameraPreview({ref, style}: CameraPreviewProps) {
  const view = useRef<CameraView>(null)
  useImperativeHandle(ref, () => ({
    async still(quality) {
      const picture = await view.current?.takePictureAsync({quality, shutterSound: false})
      if (!picture) throw new Error('The camera is closed')
      return picture.uri
    },
  }))
  return <CameraView ref={view} style={style} facing="back" animateShutter={false} />
}
