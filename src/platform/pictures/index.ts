import TextRecognition from '@react-native-ml-kit/text-recognition'
import {ImageManipulator, SaveFormat} from 'expo-image-manipulator'
import * as ImagePicker from 'expo-image-picker'
import {inOwnWindow} from '../ownWindow'
import type {Picture, Pictures} from './types'

export {CameraPreview} from './CameraPreview'
export type {Camera} from './types'

async function firstOf(
  choose: () => Promise<ImagePicker.ImagePickerResult>,
): Promise<Picture | null> {
  const {assets} = await inOwnWindow(choose)
  const picture = assets?.[0]
  return picture ? {uri: picture.uri} : null
}

export const pictures: Pictures = {
  async take({quality}) {
    // `launchCameraAsync` checks the permission, but doesn't ask for it.
    const {granted} = await ImagePicker.getCameraPermissionsAsync()
    if (!granted) await inOwnWindow(ImagePicker.requestCameraPermissionsAsync)
    return firstOf(() => ImagePicker.launchCameraAsync({mediaTypes: 'images', quality}))
  },
  async pick({quality, crop}) {
    const editing = crop ? {allowsEditing: true, aspect: crop} : {}
    return firstOf(() =>
      ImagePicker.launchImageLibraryAsync({mediaTypes: 'images', quality, ...editing}),
    )
  },
  async reencode(uri, {width, quality}) {
    const editor = ImageManipulator.manipulate(uri)
    if (width) editor.resize({width})
    const image = await editor.renderAsync()
    const saved = await image.saveAsync({compress: quality, format: SaveFormat.JPEG})
    return saved.uri
  },
  async readText(uri) {
    const {blocks} = await TextRecognition.recognize(uri)
    return blocks.map(({text}) => ({text}))
  },
}
