import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {CloseButton} from '@/components/buttons/CloseButton'
import {DARK_INK, GradientCard} from '@/components/cards/GradientCard'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useFeature} from '@/stores/region'
import {BuyButtons} from './BuyButtons'
import {dismissOffer, isOfferDue, onOfferDismissed} from './offer'

/** Whether the offer is due, which the phone only tells after a moment. */
export function useOfferDue() {
  const [isDue, setDue] = useState<boolean>()
  useEffect(() => {
    isOfferDue().then(setDue)
  }, [])
  return {isDue, close: () => setDue(false)}
}

/** Offers an adapter to who has none, and stays away for longer each time it is closed. */
export function ObdHardwareBanner() {
  const {isDue, close} = useOfferDue()
  return isDue && <AdapterOffer onClose={close} />
}

/** For a screen that has found out before its first drawing that the offer is due. */
export function AdapterOffer({onClose}: {onClose(): void}) {
  const t = useT()
  const isSoldHere = useFeature('device_shop')
  useEffect(() => onOfferDismissed(onClose), [onClose])
  if (!isSoldHere) return null

  function close() {
    onClose()
    dismissOffer()
  }

  return (
    <GradientCard shade={ORANGE} style={styles.card}>
      <View style={styles.head}>
        <LineIcon name="shopping-bag" size={15} color={DARK_INK} />
        <Text kind="strong" color={DARK_INK} style={styles.title}>
          {t('obd.hw_banner_title')}
        </Text>
        <CloseButton
          of={t('obd.hw_banner_title')}
          color={DARK_INK}
          onPress={close}
          style={styles.close}
        />
      </View>
      <Text kind="small" color={DARK_INK}>
        {t('obd.hw_banner_pitch')}
      </Text>
      <BuyButtons />
    </GradientCard>
  )
}

const ORANGE = ['#f97316', '#c2410c'] as const

const styles = StyleSheet.create({
  card: {padding: space.m, gap: space.s},
  head: {flexDirection: 'row', gap: space.s},
  // In the corner, however large its target is.
  close: {alignSelf: 'flex-start', margin: -space.m},
  title: {flex: 1},
})
