import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {AppBgPattern, CELL} from './AppBgPattern'

/** Fills what room a page's content leaves below it with the pattern, in whole icons. */
export function EmptyGround() {
  const [{width, height}, setRoom] = useState({width: 0, height: 0})
  return (
    <View style={styles.room} onLayout={event => setRoom(event.nativeEvent.layout)}>
      {height >= CELL && (
        <View style={{width: width - (width % CELL), height: height - (height % CELL)}}>
          <AppBgPattern />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({room: {flex: 1, width: '100%', alignItems: 'center'}})
