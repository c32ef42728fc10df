import {Image, StyleSheet, View} from 'react-native'
import {useOneAtATime} from '@/components/buttons/useOneAtATime'
import {Labelled} from '@/components/form/Labelled'
import {type Photo, pickPhoto} from '@/components/form/pickPhoto'
import {Icon} from '@/components/icons/Icon'
import {GroundColor} from '@/components/ink'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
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
  const pick = useOneAtATime(async () => {
    const photo = await pickPhoto({name: 'vehicle.jpg', quality: 0.7, crop: [4, 3]})
    if (photo) onPicked(photo)
  })

  return (
    <Labelled label={t('add_vehicle.photo_label')}>
      <Tile uri={uri} onPress={pick} />
      {!!uri && (
        <Touch onPress={onRemoved} style={styles.remove}>
          <Text tone="error" centred>
            {t('add_vehicle.remove_photo')}
          </Text>
        </Touch>
      )}
    </Labelled>
  )
}

function Tile({uri, onPress}: {uri: string | null | undefined; onPress(): void}) {
  const t = useT()
  const {surface, border, textSecondary} = useColors()
  return (
    <Touch
      label={t('add_vehicle.pick_photo')}
      onPress={onPress}
      style={[styles.tile, {backgroundColor: surface, borderColor: border}]}
    >
      {uri ? (
        <Image source={{uri}} resizeMode="cover" style={StyleSheet.absoluteFill} />
      ) : (
        <View style={styles.invitation}>
          <Icon name="camera" size={22} color={textSecondary} />
          <GroundColor value={surface}>
            <Text tone="quiet" centred>
              {t('add_vehicle.pick_photo')}
            </Text>
          </GroundColor>
        </View>
      )}
    </Touch>
  )
}

const styles = StyleSheet.create({
  tile: {
    alignSelf: 'flex-start',
    minWidth: 160,
    minHeight: 120,
    alignItems: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: radius.control,
    overflow: 'hidden',
  },
  invitation: {alignItems: 'center', gap: space.s, padding: space.s},
  remove: {width: 160},
})
