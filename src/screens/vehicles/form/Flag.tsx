import {useState} from 'react'
import {Image, StyleSheet, View} from 'react-native'
import {flagUrl} from '@/api/client/addresses'
import {Text} from '@/components/Text'
import {countryFlagEmoji} from '@/region'
import {useColors} from '@/stores/theme'

/** The country's emoji, with the flag's picture over it as soon as that has loaded. */
export function Flag({code}: {code: string}) {
  const {border} = useColors()
  const [withoutPicture, setWithoutPicture] = useState<string>()
  return (
    <View aria-hidden style={[styles.badge, {backgroundColor: border}]}>
      <Text kind="small" maxFontSizeMultiplier={1}>
        {countryFlagEmoji(code)}
      </Text>
      {code !== withoutPicture && (
        <Image
          source={{uri: flagUrl(code)}}
          onError={() => setWithoutPicture(code)}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  badge: {
    width: 24,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    overflow: 'hidden',
  },
})
