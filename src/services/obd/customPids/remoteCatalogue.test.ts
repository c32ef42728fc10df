import {simulatedPhone} from '@/platform/simulated/phone'
import {createCustomPidCatalogue} from './remoteCatalogue'

const {kv} = simulatedPhone.stores
const ELANTRA = {vehicle: 'Hyundai Elantra', slug: 'hyundai-elantra', version: 3}
const row = (id: string, over = {}) => ({
  ...{id, mode: '22', pid: 'B002', vehicle: 'Hyundai Elantra', formula: 'A', ecuHeader: '7C6'},
  ...over,
})
const unusable = [row('writes', {mode: '2E'}), row('empty', {formula: null}), null]

/** Paths without an answer fail, as they do without a network. */
function createServer(answers: Record<string, object>) {
  const asked: string[] = []
  const fetchJson = async (path: string) => {
    asked.push(path)
    const answer = answers[path.replace('/obd/custom-pids/', '')]
    if (!answer) throw new Error('Network Error')
    return answer
  }
  return {asked, catalogue: createCustomPidCatalogue({fetchJson})}
}

const online = {
  manifest: {vehicles: [{slug: 'nameless'}, ELANTRA]},
  'vehicle/hyundai-elantra': {entries: [...unusable, row('good')]},
}

const ids = (catalogue: ReturnType<typeof createServer>['catalogue']) =>
  catalogue.getCustomPidsForVehicle('Hyundai', 'Avante').map(({id}) => id)

const BUILT_IN = ['avante', 'elantra'].flatMap(name =>
  ['odo_instruments', 'odo_mi', 'tire_pressure_front_left'].map(
    signal => `obdb_hyundai_${name}_${name}_${signal}`,
  ),
)

beforeEach(async () => {
  await kv.remove('obd_custom_pid_manifest')
  await kv.remove('obd_custom_pid_vehicle_hyundai-elantra_3')
})

it("puts the server's readable rows in the place of the built-in ones", async () => {
  const {asked, catalogue} = createServer(online)
  expect(ids(catalogue)).toEqual(BUILT_IN)
  expect(asked).toEqual([])
  await Promise.all([
    catalogue.ensureVehicleCustomPidsLoaded('Hyundai', 'Avante'),
    catalogue.ensureVehicleCustomPidsLoaded('Kia', 'Soul'),
  ])
  await catalogue.ensureVehicleCustomPidsLoaded('Hyundai', 'Avante')
  expect(ids(catalogue)).toEqual(['good'])
  expect(catalogue.getRemoteCustomPids('Kia', 'Soul')).toEqual([])
  expect(asked).toEqual(['/obd/custom-pids/manifest', '/obd/custom-pids/vehicle/hyundai-elantra'])
})

it('uses what it stored when the network is gone, and the built-in rows without that', async () => {
  const offline = createServer({})
  await offline.catalogue.ensureVehicleCustomPidsLoaded('Hyundai', 'Avante')
  expect(ids(offline.catalogue)).toEqual(BUILT_IN)
  await offline.catalogue.ensureVehicleCustomPidsLoaded('Hyundai', 'Avante')
  expect(offline.asked).toHaveLength(2)

  await createServer(online).catalogue.ensureVehicleCustomPidsLoaded('Hyundai', 'Avante')
  const restarted = createServer({})
  await restarted.catalogue.ensureVehicleCustomPidsLoaded('Hyundai', 'Avante')
  expect(ids(restarted.catalogue)).toEqual(['good'])
})

it('falls back to the built-in rows for an empty list', async () => {
  const {catalogue} = createServer({...online, 'vehicle/hyundai-elantra': {}})
  await catalogue.ensureVehicleCustomPidsLoaded('Hyundai', 'Avante')
  expect(ids(catalogue)).toEqual(BUILT_IN)
})

it('prefers its own rows to older ones of the same name', async () => {
  const [corrected = ''] = BUILT_IN
  const entries = [row(corrected), row('new')]
  const {catalogue} = createServer({...online, 'vehicle/hyundai-elantra': {entries}})
  await catalogue.ensureVehicleCustomPidsLoaded('Hyundai', 'Avante')
  expect(ids(catalogue)).toEqual([...BUILT_IN, 'new'])
  const [shown] = catalogue.getCustomPidsForVehicle('Hyundai', 'Avante')
  expect(shown?.formula).toBe('G*65536+H*256+I')
})
