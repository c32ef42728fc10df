import {Image, Pressable, StyleSheet, Text, View} from 'react-native'
import {Labelled} from '@/components/form/Labelled'
import {type Photo, pickPhoto} from '@/components/form/pickPhoto'
import {Icon} from '@/components/Icon'
import {useInk} from '@/components/ink'
import {radius, space, TOUCH, type} from '@/components/look'
import {useOneAtATime} from '@/components/useOneAtATime'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

type Props = {
  /** Address of the picture to show. */
  uri: string | null | undefined
  onPicked(photo: Photo): void
  onRemoved(): void
}

export function PhotoField({uri, onPicked, onRemoved}: Props) {
  const t = useT()
  const {error} = useInk()
  const pick = useOneAtATime(async () => {
    const photo = await pickPhoto({name: 'vehicle.jpg', quality: 0.7, crop: [4, 3]})
    if (photo) onPicked(photo)
  })

  return (
    <Labelled label={t('add_vehicle.photo_label')}>
      <Tile uri={uri} onPress={pick} />
      {!!uri && (
        <Pressable role="button" onPress={onRemoved} style={styles.remove}>
          <Text style={[type.small, {color: error}]}>{t('add_vehicle.remove_photo')}</Text>
        </Pressable>
      )}
    </Labelled>
  )
}

function Tile({uri, onPress}: {uri: string | null | undefined; onPress(): void}) {
  const t = useT()
  const {surface, border, textSecondary} = useColors()
  return (
    <Pressable
      role="button"
      aria-label={t('add_vehicle.pick_photo')}
      onPress={onPress}
      style={({pressed}) => [
        styles.tile,
        {backgroundColor: surface, borderColor: border},
        pressed && styles.pressed,
      ]}
    >
      {uri ? (
        <Image source={{uri}} resizeMode="cover" style={StyleSheet.absoluteFill} />
      ) : (
        <View style={styles.invitation}>
          <Icon name="camera" size={22} color={textSecondary} />
          <Text style={[type.small, {color: textSecondary}]}>{t('add_vehicle.pick_photo')}</Text>
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  tile: {
    width: 160,
    aspectRatio: 4 / 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: radius.control,
    overflow: 'hidden',
  },
  pressed: {opacity: 0.7},
  invitation: {alignItems: 'center', gap: space.s, padding: space.s},
  remove: {width: 160, minHeight: TOUCH, alignItems: 'center', justifyContent: 'center'},
})
