import {StyleSheet, View} from 'react-native'
import {Text} from '../Text'

type Props = {name: string; note?: string | null}

/** The words of a row: what it is, and below in smaller letters what to know about it. */
export const NameAndNote = ({name, note}: Props) => (
  <View style={styles.words}>
    <Text kind="strong">{name}</Text>
    {!!note && (
      <Text kind="small" tone="quiet">
        {note}
      </Text>
    )}
  </View>
)

const styles = StyleSheet.create({words: {flex: 1, gap: 1}})
