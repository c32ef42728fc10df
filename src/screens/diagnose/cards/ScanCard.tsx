import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/Card'
import type {IconName} from '@/components/Icon'
import {useTone} from '@/components/ink'
import {LineIcon} from '@/components/LineIcon'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useLetterSize} from '@/platform/letters'

type Props = {
  icon: IconName
  title: string
  /** What it all comes to. */
  color: string
  /** At the right end of the title. */
  aside?: ReactNode
  children: ReactNode
}

/** With less beside it, what stands at its end goes below it. */
const TITLE_WIDTH = 130

/** One thing that the scan looks at. */
export function ScanCard({icon, title, color, aside, children}: Props) {
  const ink = useTone('quiet')
  const letterSize = useLetterSize()
  return (
    <Card style={[styles.card, {borderLeftColor: color}]}>
      <View style={styles.head}>
        <View style={[styles.title, {flexBasis: TITLE_WIDTH * letterSize}]}>
          <LineIcon name={icon} kind="heading" size={16} color={ink} />
          <Text role="heading" kind="heading" style={styles.words}>
            {title}
          </Text>
        </View>
        {aside}
      </View>
      {children}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.m, borderLeftWidth: 4},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.s},
  title: {flexGrow: 1, flexDirection: 'row', gap: space.s},
  words: {flexShrink: 1},
})
