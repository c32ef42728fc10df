import {apiClient} from './client/client'

export type Feedback = {
  /** The kind: a fault, an idea or anything else. */
  loai: 'loi' | 'y_tuong' | 'khac'
  /** What the user wrote. */
  noi_dung: string
  rating: number | null
}

export const feedbackApi = {
  send: (feedback: Feedback) => apiClient.post('/feedback', feedback),
}
