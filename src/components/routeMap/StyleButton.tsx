import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {IconButton} from '../buttons/IconButton'
import {toggled} from '../choices/Chip'
import {Sheet} from '../dialogs/Sheet'
import {useTone} from '../ink'
import {space} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'
import {MapButton} from './MapCard'
import {ROUTE_COLOR_PRESETS, useRouteStyleStore} from './routeStyle'

/** Opens the choice of colour and weight for the lines of all route maps. */
export function StyleButton() {
  const t = useT()
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <MapButton icon="palette" label={t('route_map.style_title')} onPress={() => setOpen(true)} />
      <Sheet visible={isOpen} title={t('route_map.style_title')} onClose={() => setOpen(false)}>
        <Colors />
        <Weight />
      </Sheet>
    </>
  )
}

function Colors() {
  const {border, primary} = useColors()
  const t = useT()
  const {color, setColor} = useRouteStyleStore()
  return (
    <View style={styles.row}>
      {ROUTE_COLOR_PRESETS.map((preset, index) => {
        const isChosen = preset === color
        return (
          <Touch
            key={preset}
            label={t('route_map.style_color_a11y', {n: index + 1})}
            {...toggled(isChosen)}
            onPress={() => setColor(preset)}
            style={styles.target}
          >
            <View
              style={[
                styles.swatch,
                {backgroundColor: preset, borderColor: border},
                isChosen && {borderColor: primary, borderWidth: 3},
              ]}
            />
          </Touch>
        )
      })}
    </View>
  )
}

function Weight() {
  const t = useT()
  const ink = useTone()
  const {weight, setWeight} = useRouteStyleStore()
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{t('route_map.style_weight')}</Text>
      <IconButton
        icon="minus"
        label={t('route_map.style_thinner_a11y')}
        color={ink}
        onPress={() => setWeight(weight - 1)}
      />
      <Text bold aria-live="polite">
        {weight}
      </Text>
      <IconButton
        icon="plus"
        label={t('route_map.style_thicker_a11y')}
        color={ink}
        onPress={() => setWeight(weight + 1)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.xs},
  target: {alignItems: 'center'},
  swatch: {width: 32, height: 32, borderRadius: 16, borderWidth: 1},
  label: {flex: 1},
})
