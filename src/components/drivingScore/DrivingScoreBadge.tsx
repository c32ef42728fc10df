import {useT} from '@/i18n'
import {drivingScoreBandKey, drivingScoreColor} from '@/services/drivingScore/drivingScore'
import {useColors} from '@/stores/theme'
import {ScoreBadge} from '../labels/ScoreBadge'

type Props = {score: number; size: 'sm' | 'lg'}

/** A driving score in the colour and with the word of its band. */
export function DrivingScoreBadge({score, size}: Props) {
  const t = useT()
  const {textSecondary} = useColors()
  return (
    <ScoreBadge
      size={size}
      score={score}
      color={drivingScoreColor(score)}
      mutedColor={textSecondary}
      band={t(drivingScoreBandKey(score))}
    />
  )
}
