import type {FastifyInstance} from 'fastify'
import {deviceSessionRoutes} from './accounts/deviceSessions'
import {geoRoutes} from './accounts/geo'
import {linkRoutes} from './accounts/linking'
import {accountRoutes} from './accounts/routes'
import {signInRoutes} from './accounts/signIn'
import {achievementRoutes} from './achievements/routes'
import type {Api} from './backend'
import {exportRoutes} from './export/routes'
import {feedbackRoutes} from './feedback/routes'
import {fineRoutes} from './fines/routes'
import {fuelRoutes} from './fuel/routes'
import {healthRoutes} from './health/routes'
import {homeRoutes} from './home/routes'
import {additionRoutes, addOnce} from './http/additions'
import {readForm} from './http/form'
import {gate} from './http/gate'
import {missing} from './http/refusal'
import {fromText, type Schema, type SchemaTypes} from './http/schema'
import {kivoRoutes} from './kivo/routes'
import {leaderboardRoutes} from './leaderboard/routes'
import {lockRoutes} from './locks/routes'
import {scheduleRoutes} from './maintenance/routes'
import {marketRoutes} from './markets/routes'
import {notebookRoutes} from './notebook/routes'
import {notificationRoutes} from './notifications/routes'
import {notificationSettingsRoutes} from './notifications/settings'
import {connectionIssueRoutes} from './obd/connectionIssues'
import {customPidRoutes} from './obd/customPids'
import {diagnosticRuleRoutes} from './obd/diagnosticRules'
import {ecuHeaderRoutes} from './obd/ecuHeaders'
import {olderTripRoutes} from './obd/olderTrips'
import {obdSessionRoutes} from './obd/sessions'
import {troubleCodeRoutes} from './obd/troubleCodes'
import {odometerRoutes} from './odometer/routes'
import {geocodeRoutes} from './places/geocode'
import {placeRoutes} from './places/routes'
import {savedPlaceRoutes} from './places/savedPlaces'
import {refuelRoutes} from './refuels/routes'
import {reminderRoutes} from './reminders/routes'
import {reportRoutes} from './reports/routes'
import {rescueRoutes} from './rescue/routes'
import {roadRoutes} from './roads/routes'
import {serviceHelpRoutes} from './services/help'
import {serviceRoutes} from './services/routes'
import {shopRoutes} from './shop/routes'
import type {Store} from './store/store'
import {timelineRoutes} from './timeline/routes'
import {transferRoutes} from './transfers/routes'
import {tripRoutes} from './trips/routes'
import {vehicleSpecRoutes} from './vehicleSpecs/routes'
import {vehicleRoutes} from './vehicles/routes'
import {weatherRoutes} from './weather/routes'

const resources = [
  additionRoutes,
  signInRoutes,
  linkRoutes,
  accountRoutes,
  deviceSessionRoutes,
  geoRoutes,
  marketRoutes,
  vehicleSpecRoutes,
  vehicleRoutes,
  transferRoutes,
  reportRoutes,
  healthRoutes,
  odometerRoutes,
  refuelRoutes,
  fuelRoutes,
  reminderRoutes,
  serviceRoutes,
  serviceHelpRoutes,
  scheduleRoutes,
  timelineRoutes,
  notebookRoutes,
  homeRoutes,
  achievementRoutes,
  leaderboardRoutes,
  notificationRoutes,
  notificationSettingsRoutes,
  exportRoutes,
  feedbackRoutes,
  shopRoutes,
  tripRoutes,
  lockRoutes,
  obdSessionRoutes,
  olderTripRoutes,
  troubleCodeRoutes,
  connectionIssueRoutes,
  customPidRoutes,
  diagnosticRuleRoutes,
  ecuHeaderRoutes,
  placeRoutes,
  savedPlaceRoutes,
  geocodeRoutes,
  rescueRoutes,
  fineRoutes,
  roadRoutes,
  weatherRoutes,
  kivoRoutes,
]

export async function serveApi(app: FastifyInstance, store: Store, now: () => Date) {
  await app.register(
    async scope => {
      const api: Api = scope.withTypeProvider<SchemaTypes>()
      api.addHook('onRequest', gate(store, now))
      api.addHook('preValidation', async request => {
        const schema = request.routeOptions.schema
        request.params = typed(request.params, schema?.params)
        request.query = typed(request.query, schema?.querystring)
        if (request.isMultipart()) await readForm(request, schema?.body)
        else if (schema?.body) request.body ??= {}
      })
      addOnce({api, store, now})
      api.setNotFoundHandler(() => {
        throw missing()
      })
      for (const serve of resources) serve({api, store, now})
    },
    {prefix: '/api/v1'},
  )
}

const typed = (values: unknown, schema: unknown) =>
  schema ? fromText(values as Record<string, unknown>, schema as Schema<unknown>) : values
