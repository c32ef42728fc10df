import {apiClient} from './client/client'

export type Feedback = {
  loai: 'loi' | 'y_tuong' | 'khac'
  noi_dung: string
  rating: number | null
}

export const feedbackApi = {
  send: (feedback: Feedback) => apiClient.post('/feedback', feedback),
}
