import {useNavigation} from '@react-navigation/native'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {IconButton} from '@/components/buttons/IconButton'
import {Card} from '@/components/cards/Card'
import {IconBadge} from '@/components/icons/IconBadge'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {SectionTitle} from '@/components/page/SectionTitle'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'
import {SidewaysStrip} from './SidewaysStrip'
import {navigateToHomeTool} from './tools'
import {useVisibleHomeTools} from './toolsStore'

type Props = {vehicle: Vehicle; style?: StyleProp<ViewStyle>}

/** The tools that the user wants at hand, and the way to choose them. */
export function ToolsCard({vehicle, style}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const quiet = useTone('quiet')
  const {primary, background} = useColors()
  const tools = useVisibleHomeTools()
  const width = TILE * useLetterSize()
  const context = {vehicleId: vehicle.id, vehicleName: vehicleName(vehicle)}
  return (
    <Card style={[styles.card, style]}>
      <View style={styles.head}>
        <SectionTitle style={styles.title}>{t('home.more_tools_title')}</SectionTitle>
        <IconButton
          icon="pen"
          label={t('home_tools.customize_button')}
          color={quiet}
          onPress={() => navigation.navigate('HomeToolsCustomize', context)}
        />
      </View>
      <SidewaysStrip contentContainerStyle={styles.tools}>
        {tools.map(({key, icon, labelKey}) => (
          <Touch
            key={key}
            onPress={() => navigateToHomeTool(navigation, key, context)}
            style={[styles.tool, {width}]}
          >
            <IconBadge icon={icon} color={primary} style={{backgroundColor: background}} />
            <Text kind="caption" centred>
              {t(labelKey)}
            </Text>
          </Touch>
        ))}
      </SidewaysStrip>
    </Card>
  )
}

/** Holds the longest word of a label. */
const TILE = 76

const styles = StyleSheet.create({
  card: {padding: 0, paddingBottom: space.s},
  head: {flexDirection: 'row', alignItems: 'center', paddingLeft: space.l, paddingRight: space.xs},
  title: {flex: 1},
  // The tools stand in the middle of the card where they fit, else from its start on.
  tools: {flexGrow: 1, justifyContent: 'center', gap: space.xs, paddingHorizontal: space.s},
  tool: {justifyContent: 'flex-start', alignItems: 'center', gap: 6},
})
