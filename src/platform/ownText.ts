/**
 * Passes on the answer of one of our native modules. They reject with a text for the user, before which Expo
 * puts a line about the function. That line is left out.
 */
export async function withOwnText<Answer>(answer: Promise<Answer>): Promise<Answer> {
  try {
    return await answer
  } catch (error) {
    const text = error instanceof Error && error.message.split('→ Caused by: ')[1]
    throw text ? new Error(text) : error
  }
}
