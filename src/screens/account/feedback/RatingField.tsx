import {StyleSheet, View} from 'react-native'
import {Labelled} from '@/components/form/Labelled'
import {Icon} from '@/components/icons/Icon'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

type Props = {value: number | null; onChange(rating: number | null): void}

const STARS = [1, 2, 3, 4, 5]
const AMBER = '#F59E0B'

/** A tap on the star that was given last takes the rating back. */
export function RatingField({value, onChange}: Props) {
  const t = useT()
  const {textSecondary} = useColors()
  return (
    <Labelled label={t('feedback.rating_label')}>
      <View role="radiogroup" aria-label={t('feedback.rating_label')} style={styles.stars}>
        {STARS.map(star => {
          const isGiven = star <= (value ?? 0)
          return (
            <Touch
              key={star}
              role="radio"
              label={`${star} / ${STARS.length}`}
              aria-checked={star === value}
              onPress={() => onChange(star === value ? null : star)}
              style={styles.star}
            >
              <Icon
                name="star"
                outline={!isGiven}
                size={28}
                color={isGiven ? AMBER : textSecondary}
              />
            </Touch>
          )
        })}
      </View>
    </Labelled>
  )
}

const styles = StyleSheet.create({
  stars: {flexDirection: 'row', justifyContent: 'space-between', maxWidth: 300},
  star: {alignItems: 'center'},
})
