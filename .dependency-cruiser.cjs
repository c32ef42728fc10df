/** What each layer may import: only those below it. */
const layers = [
  ['shell', 'src/shell/'],
  ['screens', 'src/screens/'],
  ['components', 'src/(components|kivo)/'],
  ['navigation', 'src/navigation/'],
  ['services', 'src/services/'],
  ['sync', 'src/sync/'],
  ['stores', 'src/stores/'],
  ['api', 'src/api/'],
  ['region', 'src/(region|i18n)/'],
  ['platform', 'src/platform/'],
  ['recognition', 'src/recognition/'],
  ['data', 'src/data/'],
]

const upward = layers.slice(1).map(([name, path], index) => ({
  name: `${name}-looks-down`,
  comment: 'What must reach upwards is handed in from above.',
  severity: 'error',
  from: {path: `^${path}`, pathNot: '\\.test\\.tsx?$'},
  to: {path: layers.slice(0, index + 1).map(([, above]) => `^${above}`)},
}))

/** The packages that run on a phone and in a browser alike. */
const drawnAnywhere = [
  '@expo/vector-icons',
  '@react-navigation/[a-z-]+',
  '@tanstack/[a-z-]+',
  'axios',
  'dayjs',
  'expo',
  'expo-status-bar',
  'react',
  'react-native',
  'react-native-(gesture-handler|keyboard-controller|reanimated|safe-area-context|svg|web)',
  'zustand',
]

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
      name: 'packages-by-list',
      comment:
        'What touches the phone is asked of src/platform, so that the app runs in a browser too.',
      severity: 'error',
      from: {
        path: '^src/',
        // The page of a route map runs in a browser everywhere.
        pathNot: '^src/platform/|^src/components/routeMap/page/|\\.test\\.tsx?$',
      },
      to: {
        path: '^node_modules/',
        pathNot: `^node_modules/(@types/)?(${drawnAnywhere.join('|')})/`,
      },
    },
    {
      name: 'stored-values-by-table',
      comment:
        'What the app keeps goes through src/platform/stores/stored, so that a logout finds it. A crash is written at once, and the server cache has a store of its own.',
      severity: 'error',
      from: {
        path: '^src/',
        pathNot: '^src/platform/|^src/services/crashLog|^src/api/cache/storedCache|\\.test\\.tsx?$',
      },
      to: {path: '^src/platform/stores/index'},
    },
    {
      name: 'simulated-phone-stays-out-of-the-phone',
      severity: 'error',
      from: {path: '^src/', pathNot: '(\\.web\\.tsx?|\\.test\\.tsx?)$|^src/platform/simulated/'},
      to: {path: '^src/platform/simulated/'},
    },
    {
      name: 'backend-stands-alone',
      comment:
        'It shares tables, the reading of words and the simulated drive with the app, nothing else.',
      severity: 'error',
      from: {path: '^backend/'},
      to: {path: '^src/', pathNot: '^src/(data|recognition|platform/simulated/drive)'},
    },
  ],
  options: {
    tsConfig: {fileName: 'tsconfig.json'},
    tsPreCompilationDeps: true,
    doNotFollow: {path: 'node_modules'},
    enhancedResolveOptions: {extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js', '.json']},
  },
}
