import {memo, useRef, useState} from 'react'
import {FlatList, StyleSheet, View} from 'react-native'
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
  const height = useRef(0)
  // The list's own way to its end only guesses how high a new answer is.
  const showEnd = () => list.current?.scrollToOffset({offset: height.current})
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
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        ListEmptyComponent={<EmptyView icon="robot" title={t('kivo.empty_hint')} />}
      />
      {toRate && <RatingSheet requestId={toRate} onClose={() => setToRate(undefined)} />}
    </>
  )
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
