import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {Fragment} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {announce} from '@/components/aloud/announce'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'
import {confirm} from '@/components/dialogs/dialogs'
import {formWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {ask} from '@/platform/dialogs'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {ToolRow} from './ToolRow'
import {navigateToHomeTool} from './tools'
import {HOME_TOOLS_MIN_VISIBLE, offeredTools, useHomeToolsStore} from './toolsStore'

type Props = NativeStackScreenProps<RootRoutes, 'HomeToolsCustomize'>

/** Which tools stand on Home, and in which order. */
export default function HomeToolsCustomizeScreen({route, navigation}: Props) {
  const t = useT()
  const {border} = useColors()
  const {bottom} = useSafeAreaInsets()
  const {order, hidden, moveUp, moveDown, toggleHidden, reset} = useHomeToolsStore()
  const tools = offeredTools(order, useRegion())
  const isHidden = (key: string) => hidden.includes(key)
  const mayHide = tools.filter(({key}) => !isHidden(key)).length > HOME_TOOLS_MIN_VISIBLE
  const least = {min: HOME_TOOLS_MIN_VISIBLE}

  function toggle(key: string) {
    if (!toggleHidden(key)) ask({title: '', message: t('home_tools.min_required', least)})
  }
  /** Moves a tool to that place, the first of which is 0, and says so; undefined where there is none. */
  const moveTo = (place: number, tool: string, move: () => void) =>
    place >= 0 && place < tools.length
      ? () => {
          move()
          const params = {tool, place: place + 1, count: tools.length}
          announce(t('home_tools.moved', params), 'assertive')
        }
      : undefined
  const askToReset = () =>
    confirm({
      title: 'home_tools.reset_confirm_title',
      message: 'home_tools.reset_confirm_desc',
      action: 'home_tools.reset',
      isDestructive: true,
      onConfirm: reset,
    })

  return (
    <Page>
      <ScrollView contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}>
        <Text tone="quiet">{t('home_tools.hint', least)}</Text>
        <Card style={styles.card}>
          {tools.map(({key, icon, labelKey}, place) => (
            <Fragment key={key}>
              {place > 0 && <View style={[styles.line, {backgroundColor: border}]} />}
              <ToolRow
                icon={icon}
                label={t(labelKey)}
                isHidden={isHidden(key)}
                onOpen={() => navigateToHomeTool(navigation, key, route.params ?? {})}
                onToggle={isHidden(key) || mayHide ? () => toggle(key) : undefined}
                onMoveUp={moveTo(place - 1, t(labelKey), () => moveUp(key))}
                onMoveDown={moveTo(place + 1, t(labelKey), () => moveDown(key))}
              />
            </Fragment>
          ))}
        </Card>
        <Button kind="secondary" icon="undo" label={t('home_tools.reset')} onPress={askToReset} />
      </ScrollView>
    </Page>
  )
}

const styles = StyleSheet.create({
  column: {...formWide, padding: space.l, gap: space.l},
  card: {padding: 0, overflow: 'hidden'},
  line: {height: 1},
})
