import {useState} from 'react'
import {Image, StyleSheet, View} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {Button} from '../buttons/Button'
import {CloseButton} from '../buttons/CloseButton'
import {useOneAtATime} from '../buttons/useOneAtATime'
import {Overlay} from '../dialogs/Overlay'
import {Icon} from '../icons/Icon'
import {GroundColor} from '../ink'
import {radius, space, tint} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'
import {type Photo, pickPhoto} from './pickPhoto'

type Props = {
  /** Picked in this form. */
  photo: Photo | null | undefined
  /** Stored with the record. */
  existingUrl: string | null | undefined
  /** The user took the stored one away. */
  removed: boolean
  onPicked(photo: Photo | null): void
  onRemoved(removed: boolean): void
}

/** At most one photo; the form keeps it and sends it with the record. */
export function ReceiptPicker({photo, existingUrl, removed, onPicked, onRemoved}: Props) {
  const t = useT()
  const shown = photo?.uri ?? (removed ? null : existingUrl)

  const pick = useOneAtATime(async () => {
    const picked = await pickPhoto({name: 'receipt.jpg', quality: 0.8})
    if (!picked) return
    onPicked(picked)
    onRemoved(false)
  })

  function remove() {
    onPicked(null)
    onRemoved(true)
  }

  if (!shown) return <AddButton onPress={pick} />
  return (
    <View style={[styles.container, styles.row]}>
      <Thumbnail uri={shown} />
      <View style={styles.buttons}>
        <Button
          small
          kind="secondary"
          icon="sync"
          label={t('services.receipt_change')}
          onPress={pick}
        />
        <Button small kind="danger" icon="trash" label={t('common.delete')} onPress={remove} />
      </View>
    </View>
  )
}

function AddButton({onPress}: {onPress(): void}) {
  const {surface, border, primary} = useColors()
  const t = useT()
  return (
    <Touch
      onPress={onPress}
      style={[styles.container, styles.add, {backgroundColor: surface, borderColor: border}]}
    >
      <Icon name="camera" size={15} color={primary} />
      <GroundColor value={surface}>
        <Text bold style={styles.addLabel}>
          {t('services.receipt_add')}
        </Text>
      </GroundColor>
    </Touch>
  )
}

/** Opens the picture on the whole screen. */
function Thumbnail({uri}: {uri: string}) {
  const {border} = useColors()
  const t = useT()
  const [open, setOpen] = useState(false)
  return (
    <>
      <Touch
        label={t('services.receipt_label')}
        onPress={() => setOpen(true)}
        style={[styles.thumbnail, {borderColor: border}]}
      >
        <Image source={{uri}} style={StyleSheet.absoluteFill} />
        <View style={styles.badge}>
          <Icon name="search-plus" size={10} color="#ffffff" />
        </View>
      </Touch>
      <Viewer uri={uri} visible={open} onClose={() => setOpen(false)} />
    </>
  )
}

function Viewer({uri, visible, onClose}: {uri: string; visible: boolean; onClose(): void}) {
  const t = useT()
  return (
    <Overlay visible={visible} onClose={onClose} onTapBeside={onClose} style={styles.viewer}>
      <View style={styles.picture}>
        <Image source={{uri}} resizeMode="contain" style={StyleSheet.absoluteFill} />
      </View>
      <CloseButton
        of={t('services.receipt_label')}
        color="#ffffff"
        onPress={onClose}
        style={styles.close}
      />
    </Overlay>
  )
}

const DARK = '#000000'

const styles = StyleSheet.create({
  container: {marginBottom: space.m},
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.s,
    padding: 14,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: radius.control,
  },
  addLabel: {flexShrink: 1},
  row: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  buttons: {flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  thumbnail: {
    width: 72,
    height: 72,
    borderWidth: 1,
    borderRadius: radius.control,
    overflow: 'hidden',
  },
  badge: {
    position: 'absolute',
    right: 4,
    bottom: 4,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tint(DARK, 0.6),
  },
  viewer: {justifyContent: 'center', backgroundColor: tint(DARK, 0.94)},
  // A tap on the picture goes through it and closes the viewer too.
  picture: {width: '100%', height: '80%', pointerEvents: 'none'},
  close: {position: 'absolute', top: 44, right: 20, backgroundColor: tint(DARK, 0.6)},
})
