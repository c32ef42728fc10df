import {StyleSheet, View} from 'react-native'
import Svg, {Circle, Text as SvgText} from 'react-native-svg'
import {Swing} from '@/components/motion/Swing'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {ReportSpeedLimitModal} from '@/screens/places/reports/ReportSpeedLimitModal'
import {useSpeedLimitReport} from '@/screens/places/reports/useSpeedLimitReport'
import {useSpeedLimitStore} from '@/stores/speedWarnings'

type Props = {size?: number; onPress?(): void}

const RED = '#FF0000'
/** The disc blinks between these two: its white figure can be read on both. */
const OVER = {bright: '#EB0000', dark: '#6B0000'}

/** The limit of the road. Its disc blinks while it is passed. Held down, it lets a wrong one be reported. */
export function SpeedLimitSign({size = 46, onPress}: Props) {
  const t = useT()
  const limit = useSpeedLimitStore(({limitKmh}) => limitKmh)
  const isOver = useSpeedLimitStore(state => state.isOver)
  const report = useSpeedLimitReport()
  const picture = limit !== null && <Picture size={size} limit={limit} isOver={isOver} />
  return (
    <>
      {picture && (
        <Touch
          label={t('speed_limit.sign_label', {limit})}
          hint={t('speed_limit.report_hint')}
          onPress={onPress}
          onLongPress={report.open}
          style={styles.sign}
        >
          {picture}
        </Touch>
      )}
      <ReportSpeedLimitModal
        visible={report.modalVisible}
        shownKmh={report.snapshot?.shownKmh}
        onCancel={report.close}
        onSubmit={report.submit}
      />
    </>
  )
}

type PictureProps = {size: number; limit: number; isOver: boolean}

function Picture({size, limit, isOver}: PictureProps) {
  const ring = Math.max(3, Math.round(size * 0.1))
  const letters = size * 0.4
  const disc = (fill: string) => (
    <Svg width={size} height={size}>
      <Circle
        cx={size / 2}
        cy={size / 2}
        r={(size - ring) / 2}
        fill={fill}
        stroke={RED}
        strokeWidth={ring}
      />
    </Svg>
  )
  return (
    <View style={{width: size, height: size}}>
      {disc(isOver ? OVER.dark : '#FFFFFF')}
      {isOver && (
        <Swing
          from={{opacity: 1}}
          to={{opacity: 0.35}}
          duration={450}
          style={StyleSheet.absoluteFill}
        >
          {disc(OVER.bright)}
        </Swing>
      )}
      <Svg width={size} height={size} style={[styles.figure]}>
        <SvgText
          x={size / 2}
          // Figures rise seven tenths of their size above the line.
          y={size / 2 + letters * 0.35}
          textAnchor="middle"
          fontSize={letters}
          fontWeight="800"
          fill={isOver ? '#FFFFFF' : '#111111'}
        >
          {limit}
        </SvgText>
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({
  sign: {alignItems: 'center'},
  figure: {position: 'absolute'},
})
