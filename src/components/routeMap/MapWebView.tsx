import {StyleSheet, View} from 'react-native'
import {BASE_URL} from '@/api/client/addresses'
import {useT} from '@/i18n'
import type {WebPageProps} from '@/platform/webPage/types'
import {WebPage} from '@/platform/webPage/WebPage'
import {Ground} from '../cards/Ground'
import {space} from '../look'
import {Text} from '../Text'

type Props = Pick<WebPageProps, 'ref' | 'onLoad' | 'onMessage'> & {
  /** Undefined while it is being written, null when that has failed. */
  html: string | null | undefined
  /** With another key the page gets a fresh web view. */
  mapKey: string
  color: string
}

export function MapWebView({html, mapKey, color, ...page}: Props) {
  const t = useT()
  const note = (
    <View style={[StyleSheet.absoluteFill, styles.note]}>
      <Text kind="caption" tone="quiet" centred>
        {t(html === null ? 'route_map.load_error' : 'route_map.loading')}
      </Text>
    </View>
  )
  return (
    <Ground color={color} style={styles.fill}>
      {html ? (
        <WebPage
          key={mapKey}
          label={t('route_map.title_a11y')}
          html={html}
          baseUrl={BASE_URL}
          loading={note}
          {...page}
        />
      ) : (
        note
      )}
    </Ground>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  note: {alignItems: 'center', justifyContent: 'center', padding: space.l},
})
