import {type ReactNode, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {Overlay} from '../dialogs/Overlay'
import {Glyph, Icon, type IconName} from '../icons/Icon'
import {GroundColor} from '../ink'
import {radius, space} from '../look'
import {useWindowInsets} from '../page/RoomBelow'
import {Text} from '../Text'
import {Touch} from '../Touch'
import type {Control} from './control'
import {MapWebView} from './MapWebView'

/** The page's own ground, in every theme. */
const NIGHT = '#0d1527'

type Props = {
  html: string | null | undefined
  mapKey: string
  /** Of the map alone, without the replay bar. */
  height: number
  control: Control
  onLoad?(): void
  /** Stands below the map, here and over the whole screen. */
  replayBar?: ReactNode
  /** More buttons on the map. */
  children?: ReactNode
}

/** A map page with its frame, which opens over the whole screen. */
export function MapCard({height, control, onLoad, replayBar, children, ...page}: Props) {
  const {background, border} = useColors()
  const t = useT()
  const insets = useWindowInsets()
  const [isFull, setFull] = useState(false)
  const close = () => setFull(false)

  // The page is loading anew, and will begin at the start.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text of the page is what loads it.
  useEffect(control.resume, [page.html])

  const link = {
    ref: control.attach,
    onMessage: replayBar ? control.hear : undefined,
    onLoad() {
      control.resume()
      onLoad?.()
    },
  }
  return (
    <View style={[styles.card, {borderColor: border}]}>
      <View style={{height}}>
        <MapWebView color={background} {...link} {...page} />
        <View style={styles.buttons}>
          {children}
          <MapButton
            icon="expand-arrows-alt"
            label={t('route_map.expand_a11y')}
            onPress={() => setFull(true)}
          />
        </View>
      </View>
      {replayBar}
      <Overlay visible={isFull} onClose={close} slides style={styles.full}>
        <View style={[styles.fill, {paddingTop: insets.top, paddingBottom: insets.bottom}]}>
          <MapWebView color={NIGHT} {...link} {...page} />
          {replayBar}
          <Touch onPress={close} style={[styles.close, {top: insets.top + space.l}]}>
            <Glyph name="times" size={16} color="#ffffff" />
            <GroundColor value="#000000">
              <Text kind="caption" color="#ffffff">
                {t('common.close')}
              </Text>
            </GroundColor>
          </Touch>
        </View>
      </Overlay>
    </View>
  )
}

type ButtonProps = {icon: IconName; label: string; onPress(): void}

export const MapButton = ({icon, label, onPress}: ButtonProps) => (
  <Touch label={label} onPress={onPress} style={styles.target}>
    <View style={styles.button}>
      <Icon name={icon} size={13} color="#ffffff" />
    </View>
  </Touch>
)

const styles = StyleSheet.create({
  card: {borderWidth: 1, borderRadius: radius.m, overflow: 'hidden'},
  buttons: {position: 'absolute', top: 0, right: 0, flexDirection: 'row'},
  target: {alignItems: 'center'},
  button: {padding: space.s, borderRadius: radius.s, backgroundColor: 'rgba(0,0,0,0.55)'},
  full: {backgroundColor: NIGHT},
  fill: {flex: 1},
  close: {
    position: 'absolute',
    right: space.l,
    alignItems: 'center',
    padding: space.s,
    borderRadius: radius.m,
    backgroundColor: 'rgba(0,0,0,0.65)',
  },
})
