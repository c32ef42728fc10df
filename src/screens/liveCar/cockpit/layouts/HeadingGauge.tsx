import {StyleSheet, View} from 'react-native'
import {useT} from '@/i18n'
import {CompassGauge, directionKey} from '../gauges/CompassGauge'
import {monoFontFamily, useCockpitPalette} from '../palette'
import type {Variant} from './MainGauge'

type Props = {heading: number | null; size: number; variant: Variant; scrim?: string}

const CARDINALS = [0, 90, 180, 270].map(directionKey)

/** A compass in the place of the revs, where only positions are known. */
export function HeadingGauge({heading, size, variant, scrim}: Props) {
  const t = useT()
  const {text, textDim, accent2} = useCockpitPalette()
  return (
    <View style={styles.untouched}>
      <CompassGauge
        heading={heading}
        size={size}
        label={t('obd.compass')}
        directionName={heading === null ? '' : t(directionKey(heading))}
        letters={CARDINALS.map(key => t(key).charAt(0))}
        tickColor={textDim}
        valueColor={text}
        valueFontFamily={monoFontFamily}
        labelColor={textDim}
        accent={accent2}
        scrim={scrim}
        ringRatio={variant === 'fan' ? 0.775 : 0.92}
      />
    </View>
  )
}

const styles = StyleSheet.create({untouched: {pointerEvents: 'none'}})
