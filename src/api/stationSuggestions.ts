import {apiClient} from './client/client'
import {multipart, type Upload} from './client/multipart'

type Suggestion = {lat: number; lng: number; name: string | null; photo: Upload}

/** Stations that the map doesn't know yet. */
export const stationSuggestionApi = {
  suggest: async ({photo: upload, ...fields}: Suggestion) =>
    apiClient.post(
      '/stations/suggest',
      await multipart(fields, {field: 'photo', upload, defaultName: 'station.jpg'}),
    ),
}
