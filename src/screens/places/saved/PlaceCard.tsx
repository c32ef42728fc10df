import type {ReactNode} from 'react'
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {Overlay} from '@/components/dialogs/Overlay'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {useColors} from '@/stores/theme'
import {Dark} from '../DarkDialog'

type Props = {
  title: string
  onClose(): void
  /** Doesn't scroll with the fields, since the same fingers move it. */
  map: ReactNode
  /** Always in sight. */
  buttons: ReactNode
  children: ReactNode
}

/** The form of a place: its map on top, or beside the fields on a phone that lies on its side. */
export const PlaceCard = (props: Props) => (
  <Dark>
    <Card {...props} />
  </Dark>
)

function Card({title, onClose, map, buttons, children}: Props) {
  const {surface} = useColors()
  const {width, height} = useWindowDimensions()
  const isLying = width > height
  return (
    <Overlay visible onClose={onClose} style={styles.screen}>
      <Ground
        role="dialog"
        aria-label={title}
        color={surface}
        style={[styles.card, isLying && styles.lying]}
      >
        <View style={[styles.part, isLying && styles.half]}>
          <Text role="heading" kind="heading">
            {title}
          </Text>
          {map}
        </View>
        <View style={[styles.part, styles.fields, isLying && styles.half]}>
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.part}>
            {children}
          </ScrollView>
          {buttons}
        </View>
      </Ground>
    </Overlay>
  )
}

const styles = StyleSheet.create({
  screen: {alignItems: 'center', justifyContent: 'center', padding: space.l},
  card: {
    width: '100%',
    maxWidth: 380,
    maxHeight: '100%',
    padding: space.l,
    gap: space.m,
    borderRadius: radius.l,
  },
  lying: {flexDirection: 'row', maxWidth: 760},
  half: {flex: 1},
  part: {gap: space.m},
  fields: {flexShrink: 1},
})
