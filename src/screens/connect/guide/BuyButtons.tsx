import {StyleSheet, View} from 'react-native'
import {useShopLinks} from '@/api/shopLinks'
import {Button} from '@/components/buttons/Button'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {links as phone} from '@/platform/links'

const PRODUCTS = [
  {id: 'kw905', label: 'obd.guide_buy_kw905', icon: 'shopping-cart'},
  {id: 'kw906', label: 'obd.guide_buy_kw906', icon: 'gem'},
] as const

/** The adapters that are sold, side by side. One without a page isn't offered. */
export function BuyButtons() {
  const t = useT()
  const {links, isLoading} = useShopLinks()
  return (
    <View style={styles.row}>
      {PRODUCTS.map(({id, label, icon}) => {
        const page = links[id]
        if (!page && !isLoading) return null
        return (
          <Button
            key={id}
            small
            kind="secondary"
            icon={icon}
            label={t(label)}
            busy={!page}
            onPress={() => page && phone.open(page).catch(() => {})}
            style={styles.product}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: space.s},
  product: {flex: 1},
})
