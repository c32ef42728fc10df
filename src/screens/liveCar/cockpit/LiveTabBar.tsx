import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {IconButton} from '@/components/buttons/IconButton'
import {Ground} from '@/components/cards/Ground'
import {Icon, type IconName} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import type {DemoStage} from '../demo/useDemoCar'
import type {CockpitPalette} from './palette'

export type LiveTab = 'gauges' | 'charts' | 'sensors' | 'dtc'

export type LiveTabBarProps = {
  tab: LiveTab
  onChange(tab: LiveTab): void
  /** Without it, no arrow. */
  onBack?(): void
  paddingTop: number
  /** The car has confirmed trouble codes. */
  hasCodes: boolean
  /** Without it, no badge. */
  demo?: {stage: DemoStage; onPress(): void}
  /** The app's own without it. */
  palette?: Pick<CockpitPalette, 'bg' | 'border' | 'text' | 'textDim' | 'accent'>
  /** Without it, no chevron. */
  onHide?(): void
  /** False while positions alone are shown. */
  hasTabs: boolean
}

const TABS: readonly {id: LiveTab; icon: IconName; label: TextKey}[] = [
  {id: 'gauges', icon: 'tachometer-alt', label: 'obd.tab_gauges'},
  {id: 'charts', icon: 'chart-line', label: 'obd.tab_charts'},
  {id: 'sensors', icon: 'microchip', label: 'obd.tab_sensors'},
  {id: 'dtc', icon: 'exclamation-triangle', label: 'obd.tab_dtc'},
]

/** With less room the icons stand alone. */
const WORDS_FROM = 560

/** The top of the cockpit: switches between its views. */
export function LiveTabBar(props: LiveTabBarProps) {
  const {tab, onChange, onBack, paddingTop, hasCodes, demo, onHide, hasTabs} = props
  const t = useT()
  const palette = usePalette(props.palette)
  const {bg, border, text, textDim} = palette
  return (
    <Ground color={bg} style={[styles.bar, {borderBottomColor: border, paddingTop}]}>
      {onBack && (
        <IconButton icon="arrow-left" label={t('common.back')} color={text} onPress={onBack} />
      )}
      {demo && <DemoBadge {...demo} />}
      <View role={hasTabs ? 'tablist' : undefined} style={styles.tabs}>
        {hasTabs &&
          TABS.map(({id, icon, label}) => (
            <Tab
              key={id}
              icon={icon}
              label={t(label)}
              isShown={id === tab}
              hasDot={id === 'dtc' && hasCodes}
              accent={palette.accent}
              quiet={textDim}
              onPress={() => onChange(id)}
            />
          ))}
      </View>
      {onHide && (
        <IconButton
          icon="chevron-up"
          label={t('obd.tab_bar_hide')}
          color={textDim}
          onPress={onHide}
        />
      )}
    </Ground>
  )
}

function usePalette(own: LiveTabBarProps['palette']) {
  const {card, border, text, textSecondary, primary} = useColors()
  return own ?? {bg: card, border, text, textDim: textSecondary, accent: primary}
}

type TabProps = {
  icon: IconName
  label: string
  isShown: boolean
  /** A red dot says that there is something to see in it. */
  hasDot: boolean
  accent: string
  quiet: string
  onPress(): void
}

function Tab({icon, label, isShown, hasDot, accent, quiet, onPress}: TabProps) {
  const {width} = useWindowDimensions()
  const hasWords = width >= WORDS_FROM
  const own = isShown ? accent : quiet
  const color = useTone('plain', own)
  return (
    <Touch
      role="tab"
      aria-selected={isShown}
      label={label}
      onPress={onPress}
      style={[styles.tab, isShown && {borderBottomColor: color}]}
    >
      <Icon name={icon} size={hasWords ? 13 : 18} color={color} />
      {hasWords && (
        <Text
          kind="small"
          bold={isShown}
          color={own}
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.8}
          // The longest name still has to fit beside the others.
          maxFontSizeMultiplier={1.3}
          style={styles.label}
        >
          {label}
        </Text>
      )}
      {hasDot && <View style={styles.dot} />}
    </Touch>
  )
}

const BADGES: Record<DemoStage, {label: TextKey; color: string}> = {
  0: {label: 'obd.demo_badge', color: '#F59E0B'},
  1: {label: 'obd.demo_badge_gps', color: '#34D5C4'},
  2: {label: 'obd.demo_badge_lost', color: '#F87171'},
}

/** Says what is only simulated; a press goes on to the next part of the demo. */
function DemoBadge({stage, onPress}: NonNullable<LiveTabBarProps['demo']>) {
  const t = useT()
  const {label, color} = BADGES[stage]
  return (
    <Touch onPress={onPress} style={styles.demo}>
      <Ground color={color} style={styles.badge}>
        <Text bold kind="caption" color="#1A1A1A" maxFontSizeMultiplier={1.3}>
          {t(label)}
        </Text>
      </Ground>
    </Touch>
  )
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  tabs: {flex: 1, flexDirection: 'row'},
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: space.xs,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  label: {flexShrink: 1},
  dot: {width: 8, height: 8, borderRadius: 4, backgroundColor: '#EF4444'},
  demo: {paddingHorizontal: space.s},
  badge: {paddingHorizontal: space.s, paddingVertical: 3, borderRadius: radius.s},
})
