/**
 * What one of our native modules answers. Expo puts a line about the function before the text that such a
 * module rejects with, and that text is for the user.
 */
export async function withOwnText<Answer>(answer: Promise<Answer>): Promise<Answer> {
  try {
    return await answer
  } catch (error) {
    const text = error instanceof Error && error.message.split('→ Caused by: ')[1]
    throw text ? new Error(text) : error
  }
}
