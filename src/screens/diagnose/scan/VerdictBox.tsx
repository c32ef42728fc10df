import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {IconText} from '@/components/icons/IconText'
import {radius, space, tintOn} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {useLang, useT} from '@/i18n'
import {adviceOf, type Verdict, wordOf} from '@/services/obd/troubleCodes/carCondition'
import {useColors} from '@/stores/theme'
import {STATUS_LOOKS} from './looks'

type Props = {
  verdict: Verdict
  /** In place of what there is to do; "" where that stands below. */
  advice?: string
  children?: ReactNode
}

/** How it stands with a car: in a word, and what to do about it. */
export function VerdictBox({verdict, advice, children}: Props) {
  const t = useT()
  const lang = useLang()
  const {surface} = useColors()
  const {color, icon} = STATUS_LOOKS[verdict.status]
  return (
    <Ground color={tintOn(surface, color, 0.1)} style={[styles.box, {borderColor: color}]}>
      <IconText kind="heading" color={color} icon={icon}>
        {wordOf(verdict, t)}
      </IconText>
      {advice !== '' && (
        <Text>
          {/* Old drives have kept only the number of their codes. */}
          {!!verdict.code?.code && <Span bold>{verdict.code.code}: </Span>}
          {advice ?? adviceOf(verdict, lang, t)}
        </Text>
      )}
      {children}
    </Ground>
  )
}

const styles = StyleSheet.create({
  box: {gap: space.s, padding: space.l, borderWidth: 1, borderRadius: radius.m},
})
