/** What each layer may import: only those below it. */
const layers = [
  ['shell', 'src/shell/'],
  ['screens', 'src/screens/'],
  ['components', 'src/(components|agent)/'],
  ['navigation', 'src/navigation/'],
  ['services', 'src/services/'],
  ['sync', 'src/sync/'],
  ['stores', 'src/stores/'],
  ['api', 'src/api/'],
  ['region', 'src/(region|i18n)/'],
  ['platform', 'src/platform/'],
  ['data', 'src/data/'],
]

const upward = layers.slice(1).map(([name, path], index) => ({
  name: `${name}-looks-down`,
  comment: 'What must reach upwards is handed in from above.',
  severity: 'error',
  from: {path: `^${path}`, pathNot: '\\.test\\.tsx?$'},
  to: {path: layers.slice(0, index + 1).map(([, above]) => `^${above}`)},
}))

module.exports = {
  forbidden: [
    ...upward,
    {
      name: 'no-cycles',
      severity: 'error',
      from: {path: '^(src|backend)/'},
      to: {circular: true, viaOnly: {dependencyTypesNot: ['type-only']}},
    },
    {
      name: 'native-packages-in-platform-only',
      comment: 'Screens ask src/platform, so that they run in a browser too.',
      severity: 'error',
      from: {path: '^src/', pathNot: '^src/platform/'},
      to: {
        path: 'node_modules/(expo-(?!status-bar)|react-native-(mmkv|ble-plx|google-mobile-ads)|@react-native-(community|google-signin|ml-kit))',
      },
    },
    {
      name: 'simulated-phone-stays-out-of-the-phone',
      severity: 'error',
      from: {path: '^src/', pathNot: '(\\.web\\.tsx?|\\.test\\.tsx?)$|^src/platform/simulated/'},
      to: {path: '^src/platform/simulated/'},
    },
    {
      name: 'backend-stands-alone',
      comment: 'It shares tables and the simulated drive with the app, nothing else.',
      severity: 'error',
      from: {path: '^backend/'},
      to: {path: '^src/', pathNot: '^src/(data|platform/simulated/drive)'},
    },
  ],
  options: {
    tsConfig: {fileName: 'tsconfig.json'},
    tsPreCompilationDeps: true,
    doNotFollow: {path: 'node_modules'},
    enhancedResolveOptions: {extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js', '.json']},
  },
}
