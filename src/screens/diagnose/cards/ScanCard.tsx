import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {useLetterSize} from '@/platform/letters'

type Props = {
  icon: IconName
  title: string
  /** The colour of the verdict. */
  color: string
  /** At the right end of the title. */
  aside?: ReactNode
  children: ReactNode
}

/** With less for the title, `aside` goes below it. */
const TITLE_WIDTH = 130

/** One thing that the scan looks at. */
export function ScanCard({icon, title, color, aside, children}: Props) {
  const ink = useTone('quiet')
  const letterSize = useLetterSize()
  return (
    <Card style={[styles.card, {borderLeftColor: color}]}>
      <View style={styles.head}>
        <IconText
          role="heading"
          kind="strong"
          icon={icon}
          iconColor={ink}
          style={[styles.title, {flexBasis: TITLE_WIDTH * letterSize}]}
        >
          {title}
        </IconText>
        {aside}
      </View>
      {children}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.m, borderLeftWidth: 4},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.s},
  title: {flexGrow: 1},
})
