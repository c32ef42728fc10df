import {StyleSheet, View} from 'react-native'
import type {Level, LevelStep} from '@/api/achievements'
import {Ground} from '@/components/cards/Ground'
import {HeroCard, PALE, WHITE} from '@/components/cards/HeroCard'
import {Icon, safeFaIcon} from '@/components/icons/Icon'
import {radius, space, tint} from '@/components/look'
import {Swing} from '@/components/motion/Swing'
import {Span, Text} from '@/components/Text'
import {useLang, useT} from '@/i18n'
import {LevelLadder} from './LevelLadder'
import {localizeAchievementText} from './localizeAchievementText'
import {Glow, NightSky} from './NightSky'
import {AMBER, levelColor} from './tones'

type Props = {level: Level; earned: number; total: number; levels: readonly LevelStep[]}

/** How far the user has come, and what the next level takes. */
export function LevelCard({level, earned, total, levels}: Props) {
  const t = useT()
  const lang = useLang()
  const {is_max, to_next, next_name} = level
  return (
    <HeroCard>
      <NightSky />
      <Medal icon={level.icon} color={levelColor(level.color)} />
      <Ground color="#312e63" style={styles.pill}>
        <Text bold color={WHITE}>
          LV.{level.level}
        </Text>
        <View style={styles.divider} />
        <Text bold color={WHITE} style={styles.name}>
          {level.name}
        </Text>
      </Ground>
      <View style={styles.count}>
        <Text kind="figure" color={WHITE}>
          {earned}
          <Span kind="heading" color={PALE}>
            /{total}
          </Span>
        </Text>
        <Text kind="small" color={PALE}>
          {t('achievements.badges_earned')}
        </Text>
      </View>
      <View style={styles.progress}>
        <View style={styles.track}>
          <View style={[styles.bar, {width: `${percentOf(level, earned)}%`}]} />
        </View>
        <Text kind="small" color={WHITE} centred>
          {is_max
            ? t('achievements.max_level')
            : t('achievements.to_next_level', {
                to_next,
                next_name: localizeAchievementText(next_name, 'title', lang, t),
              })}
        </Text>
      </View>
      {levels.length > 0 && <LevelLadder levels={levels} />}
    </HeroCard>
  )
}

/** How far it is on the way to the next level; never so little that the bar looks broken. */
function percentOf({is_max, span_from, span_to}: Level, earned: number): number {
  const isWhole = is_max || span_to <= span_from
  const share = isWhole ? 1 : Math.min(1, (earned - span_from) / (span_to - span_from))
  return Math.max(4, Math.round(share * 100))
}

const Medal = ({icon, color}: {icon: string; color: string}) => (
  <View style={styles.medal}>
    <Swing
      from={{opacity: 0.4, transform: [{scale: 1}]}}
      to={{opacity: 0.85, transform: [{scale: 1.18}]}}
      duration={1500}
      style={styles.halo}
    >
      <Glow color={AMBER} />
    </Swing>
    <View
      style={[
        styles.disc,
        {
          backgroundColor: tint(color, 0.25),
          borderColor: color,
          boxShadow: `0 0 24px ${tint(color, 0.6)}`,
        },
      ]}
    >
      <Icon name={safeFaIcon(icon)} size={36} color={WHITE} />
    </View>
  </View>
)

const MEDAL = 88
const HALO = 140

const styles = StyleSheet.create({
  medal: {width: MEDAL, height: MEDAL},
  halo: {
    position: 'absolute',
    width: HALO,
    height: HALO,
    left: (MEDAL - HALO) / 2,
    top: (MEDAL - HALO) / 2,
  },
  disc: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: radius.round,
  },
  pill: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.m,
    paddingVertical: space.xs,
    borderRadius: radius.l,
  },
  divider: {width: 1, height: 14, backgroundColor: tint(WHITE, 0.4)},
  name: {flexShrink: 1},
  count: {alignItems: 'center'},
  progress: {alignSelf: 'stretch', gap: space.s},
  track: {height: 8, borderRadius: radius.round, backgroundColor: tint(WHITE, 0.18)},
  bar: {height: 8, borderRadius: radius.round, backgroundColor: AMBER},
})
