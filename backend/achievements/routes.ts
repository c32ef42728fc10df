import type {Backend} from '../backend'
import {languageOf} from '../http/language'
import {achievementsOf} from './badges'
import {deedsOf} from './deeds'

export function achievementRoutes({api, store}: Backend) {
  api.get('/achievements', request => ({
    data: achievementsOf(deedsOf(store, request.session.account_id), languageOf(request)),
  }))
}
