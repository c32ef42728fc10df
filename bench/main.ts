import type {Benchmark} from './bench'

const benchmarks: Record<string, () => Promise<{default: Benchmark}>> = {
  format: () => import('./format.bench'),
  queue: () => import('./queue.bench'),
  obdDecode: () => import('./obdDecode.bench'),
  obdLink: () => import('./obdLink.bench'),
  connect: () => import('./connect.bench'),
  liveSession: () => import('./liveSession.bench'),
  troubleCodes: () => import('./troubleCodes.bench'),
  tripRecorder: () => import('./tripRecorder.bench'),
  speedLimits: () => import('./speedLimits.bench'),
  refuelForm: () => import('./refuelForm.bench'),
  refuelList: () => import('./refuelList.bench'),
  timeline: () => import('./timeline.bench'),
  reports: () => import('./reports.bench'),
  fines: () => import('./fines.bench'),
  tripList: () => import('./tripList.bench'),
  routeMap: () => import('./routeMap.bench'),
  carHistory: () => import('./carHistory.bench'),
  schedule: () => import('./schedule.bench'),
  server: () => import('./server.bench'),
  home: () => import('./home.bench'),
  dataUse: () => import('./dataUse.bench'),
  start: () => import('./start.bench'),
  cockpit: () => import('./cockpit.bench'),
  liveCar: () => import('./liveCar.bench'),
  sensors: () => import('./sensors.bench'),
  widgets: () => import('./widgets.bench'),
}

const wanted = process.argv[2] ?? ''
let failed = 0
for (const [name, load] of Object.entries(benchmarks)) {
  if (!name.includes(wanted)) continue
  const {default: run} = await load()
  for (const {name: what, value, unit, atMost, atLeast} of await run()) {
    const broken =
      (atMost !== undefined && value > atMost) || (atLeast !== undefined && value < atLeast)
    if (broken) failed++
    const limit =
      atMost !== undefined
        ? `at most ${atMost}`
        : atLeast !== undefined
          ? `at least ${atLeast}`
          : ''
    console.log(
      `${broken ? 'FAIL' : 'ok  '} ${name}: ${what}  ${value.toPrecision(4)} ${unit}  ${limit}`,
    )
  }
}
process.exit(failed ? 1 : 0)
