import {join} from '../join'
import {account} from './account'
import {achievements} from './achievements'
import {auth} from './auth'
import {carHistory} from './carHistory'
import {components} from './components'
import {connect} from './connect'
import {diagnose} from './diagnose'
import {fengShui} from './fengShui'
import {health} from './health'
import {home} from './home'
import {journal} from './journal'
import {kivo} from './kivo'
import {leaderboard} from './leaderboard'
import {liveCar} from './liveCar'
import {notebook} from './notebook'
import {obd} from './obd'
import {odometer} from './odometer'
import {places} from './places'
import {refuels} from './refuels'
import {reminders} from './reminders'
import {reports} from './reports'
import {services} from './services'
import {shell} from './shell'
import {tools} from './tools'
import {trips} from './trips'
import {vehicles} from './vehicles'

export const viDictionary = join(
  account,
  achievements,
  auth,
  carHistory,
  components,
  connect,
  diagnose,
  fengShui,
  health,
  home,
  journal,
  kivo,
  leaderboard,
  liveCar,
  notebook,
  obd,
  odometer,
  places,
  refuels,
  reminders,
  reports,
  services,
  shell,
  tools,
  trips,
  vehicles,
)

export type TextKey = keyof typeof viDictionary
export type Dictionary = Record<TextKey, string>
