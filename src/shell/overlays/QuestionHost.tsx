import {answer, buttonsOf, useQuestions} from '@/platform/dialogs'
import {DialogCard} from './DialogCard'

/** Draws the oldest question that waits; the next one follows its answer. */
export function QuestionHost() {
  const question = useQuestions(({waiting}) => waiting[0])
  if (!question) return null

  const buttons = buttonsOf(question)
  const wayOut =
    buttons.find(({style}) => style === 'cancel') ?? (buttons.length === 1 ? buttons[0] : undefined)
  const dismiss = () => {
    if (question.cancelable) answer(question)
  }
  /** Where every answer leads on, one has to be given. */
  const goBack = () => {
    if (wayOut) answer(question, wayOut)
    else dismiss()
  }

  return (
    <DialogCard
      title={question.title}
      message={question.message}
      buttons={buttons}
      onPress={button => answer(question, button)}
      onBack={goBack}
      onTapBeside={dismiss}
    />
  )
}
