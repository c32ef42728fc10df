import {memo, useRef, useState} from 'react'
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  View,
} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {formWide, radius, space} from '@/components/look'
import {EmptyView} from '@/components/states/EmptyView'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {type AgentUiMessage, useKivoAgentStore} from '@/kivo/store'
import {useColors} from '@/stores/theme'
import {RatingRow, RatingSheet} from './Rating'

/** The conversation, its newest words in sight whatever comes up below it. */
export function Messages() {
  const t = useT()
  const messages = useKivoAgentStore(state => state.uiMessages)
  const [toRate, setToRate] = useState<string>()
  const list = useRef<FlatList>(null)
  const {height, hold, follow} = useEnd(messages.length)
  // The list's own way to its end only guesses how high a new answer is.
  const showEnd = () => {
    const end = hold()
    if (end) list.current?.scrollToOffset({offset: height.current, ...end})
  }
  return (
    <>
      <FlatList
        ref={list}
        role="log"
        data={messages}
        keyExtractor={({id}) => id}
        renderItem={({item}) => <Message message={item} onDoubt={setToRate} />}
        onContentSizeChange={(_, newHeight) => {
          height.current = newHeight
          showEnd()
        }}
        onLayout={showEnd}
        onScroll={follow}
        scrollEventThrottle={50}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        ListEmptyComponent={<EmptyView icon="robot" title={t('kivo.empty_hint')} />}
      />
      {toRate && <RatingSheet requestId={toRate} onClose={() => setToRate(undefined)} />}
    </>
  )
}

/** From here on, somebody reads the newest words. */
const NEAR = 40

/** Keeps to the end of the conversation until its reader looks back. */
function useEnd(count: number) {
  const height = useRef(0)
  const shown = useRef(count)
  const isHeld = useRef(true)
  const offset = useRef(0)
  return {
    height,
    /** How to go to the end, if at all. */
    hold() {
      const isNew = shown.current !== count
      shown.current = count
      if (isNew) isHeld.current = true
      // The list only learns how high its rows are: on the way there, it would stop too early.
      return isHeld.current && {animated: isNew}
    },
    follow({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
      const {contentOffset, contentSize, layoutMeasurement} = nativeEvent
      const left = contentSize.height - layoutMeasurement.height - contentOffset.y
      if (left < NEAR) isHeld.current = true
      else if (contentOffset.y < offset.current) isHeld.current = false
      offset.current = contentOffset.y
    },
  }
}

type Props = {message: AgentUiMessage; onDoubt(requestId: string): void}

const Message = memo(function Message({message, onDoubt}: Props) {
  const {primary, surface} = useColors()
  const isMine = message.role === 'user'
  return (
    <View style={styles.message}>
      <Ground
        color={isMine ? primary : surface}
        style={[styles.bubble, isMine ? styles.mine : styles.its]}
      >
        <Text tone={isMine ? 'onPrimary' : 'plain'}>{message.text}</Text>
      </Ground>
      {message.requestId && (
        <RatingRow
          requestId={message.requestId}
          rating={message.feedbackRating}
          onDoubt={onDoubt}
        />
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  list: {...formWide, padding: space.l},
  message: {marginBottom: space.m},
  bubble: {
    maxWidth: '85%',
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: radius.l,
  },
  mine: {alignSelf: 'flex-end', borderBottomRightRadius: radius.s / 2},
  its: {alignSelf: 'flex-start', borderBottomLeftRadius: radius.s / 2},
})
