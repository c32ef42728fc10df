import {StyleSheet, View} from 'react-native'
import type {Badge} from '@/api/achievements'
import {Ground} from '@/components/cards/Ground'
import {Icon, safeFaIcon} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {useTone} from '@/components/ink'
import {radius, space, tint, tintOn} from '@/components/look'
import {Swing} from '@/components/motion/Swing'
import {Text} from '@/components/Text'
import {useLang, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {localizeAchievementText} from './localizeAchievementText'
import {AMBER, GREEN, PURPLE} from './tones'

export function BadgeCard({badge}: {badge: Badge}) {
  const t = useT()
  const lang = useLang()
  const {surface, border, textSecondary} = useColors()
  const {earned, hidden, progress} = badge
  const isSecret = hidden && !earned
  const color = hidden ? PURPLE : AMBER
  const title = isSecret
    ? t('achievements.secret_title')
    : localizeAchievementText(badge.title, 'title', lang, t)
  const description = isSecret
    ? t('achievements.hidden_badge')
    : localizeAchievementText(badge.desc, 'description', lang, t)
  return (
    <Ground
      color={earned ? tintOn(surface, color, 0.1) : surface}
      style={[styles.tile, {borderColor: earned ? tint(color, 0.35) : border}]}
    >
      {earned && (
        <Swing
          from={{opacity: 0.25}}
          to={{opacity: 0.65}}
          duration={1600}
          style={[styles.glow, {borderColor: color}]}
        />
      )}
      <View style={[styles.words, !earned && styles.pale]}>
        <View style={[styles.disc, {backgroundColor: tint(earned ? color : textSecondary, 0.18)}]}>
          <Icon
            name={isSecret ? 'question' : safeFaIcon(badge.icon)}
            size={20}
            color={earned ? color : textSecondary}
          />
        </View>
        <Text kind="strong" centred>
          {title}
        </Text>
        {!!description && (
          <Text kind="small" tone={earned ? 'quiet' : 'plain'} centred>
            {description}
          </Text>
        )}
      </View>
      {earned ? (
        <Earned color={hidden ? PURPLE : GREEN} />
      ) : (
        !!progress && (
          <Text bold kind="small" color={AMBER} centred>
            {localizeAchievementText(progress, 'progress', lang, t)}
          </Text>
        )
      )}
    </Ground>
  )
}

function Earned({color}: {color: string}) {
  const t = useT()
  const ink = useTone('plain', color)
  return (
    <IconText bold kind="small" color={color} icon="check-circle" iconColor={ink}>
      {t('achievements.earned_label')}
    </IconText>
  )
}

const styles = StyleSheet.create({
  tile: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.s,
    padding: space.m,
    borderWidth: 1,
    borderRadius: radius.m,
  },
  glow: {...StyleSheet.absoluteFill, margin: -1, borderWidth: 1.5, borderRadius: radius.m},
  words: {alignItems: 'center', gap: space.xs},
  pale: {opacity: 0.65},
  disc: {
    width: 48,
    height: 48,
    marginBottom: space.xs,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
})
