import {answer, buttonsOf, useQuestions} from '@/platform/dialogs'
import {DialogCard} from './DialogCard'

/** Draws the oldest question that waits; the next one follows its answer. */
export function QuestionHost() {
  const question = useQuestions(({waiting}) => waiting[0])
  if (!question) return null

  const dismiss = () => {
    if (question.cancelable) answer(question)
  }

  return (
    <DialogCard
      title={question.title}
      message={question.message}
      buttons={buttonsOf(question)}
      onPress={button => answer(question, button)}
      onBack={dismiss}
      onTapBeside={dismiss}
    />
  )
}
