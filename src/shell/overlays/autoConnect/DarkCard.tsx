import {type ReactNode, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {announce} from '@/components/aloud/announce'
import {Ground} from '@/components/cards/Ground'
import {radius, space} from '@/components/look'
import {useAboveTabs} from '../useAboveTabs'
import {useLinkCard} from './linkCard'

type Props = {
  title: string
  /** What a screen reader says after the title when the card appears. */
  text?: string
  children: ReactNode
}

/** Lies over the lower part of every screen, which goes on working behind it. */
export function DarkCard({title, text, children}: Props) {
  const bottom = useAboveTabs()
  const {top} = useSafeAreaInsets()
  useEffect(() => {
    useLinkCard.setState({isShown: true})
    return () => useLinkCard.setState({isShown: false})
  }, [])
  const news = [title, text].filter(Boolean).join('. ')
  useEffect(() => announce(news), [news])
  return (
    <View style={[styles.place, {top: top + space.s, bottom}]}>
      <Ground role="dialog" aria-label={title} color="#0f172a" style={styles.card}>
        {children}
      </Ground>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: space.m,
    right: space.m,
    alignItems: 'center',
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
  card: {
    width: '100%',
    maxWidth: 520,
    maxHeight: '100%',
    padding: space.l,
    gap: space.m,
    borderWidth: 1,
    borderColor: '#334155',
    borderRadius: radius.l,
  },
})
