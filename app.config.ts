import type {ExpoConfig} from 'expo/config'
import {AndroidConfig, withAndroidManifest, withAppBuildGradle} from 'expo/config-plugins'

/** An empty setting counts as none: a build server gives one for each secret that it lacks. */
const env: Record<string, string | undefined> = Object.fromEntries(
  Object.entries(process.env).map(([name, text]) => [name, text?.trim() || undefined]),
)
const background = '#0d1527'

/** The ad network's public sample app: its package ends the app at once when there is no id. */
const SAMPLE_AD_APP = 'ca-app-pub-3940256099942544~3347511713'

/** Where "/connect" pages open the app instead of the browser. */
const webHosts: string[] = env.TARQUEL_WEB_HOSTS?.toLowerCase().match(/[^\s,]+/g) ?? []

const version = env.TARQUEL_VERSION ?? '1.0.0'
/** The store takes only a higher number than the last: 1.4.2 becomes 1004002. */
const versionCode = version.split('.').reduce((code, part) => code * 1000 + Number(part), 0)

/** Built in, or every icon would stay blank until the fonts have been loaded. */
const iconFont = (fontFamily: string, file: string) => {
  const folder = '@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts'
  return {fontFamily, fontDefinitions: [{path: `node_modules/${folder}/${file}.ttf`, weight: 400}]}
}

const config: ExpoConfig = {
  name: 'Tarquel',
  slug: 'tarquel',
  version,
  scheme: 'tarquel',
  platforms: ['android', 'web'],
  orientation: 'default',
  backgroundColor: background,
  icon: './assets/icon.png',
  web: {bundler: 'metro', output: 'single', favicon: './assets/favicon.png'},
  android: {
    package: 'com.tarquel.app',
    versionCode,
    adaptiveIcon: {
      foregroundImage: './assets/adaptive-icon.png',
      monochromeImage: './assets/monochrome-icon.png',
      backgroundColor: background,
    },
    googleServicesFile: env.GOOGLE_SERVICES_FILE,
    // Every new project asks for it; only a debug build draws over other apps.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
    intentFilters: webHosts.map(host => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: [{scheme: 'https', host, pathPrefix: '/connect'}],
    })),
  },
  plugins: [
    [
      'expo-splash-screen',
      {image: './assets/splash.png', imageWidth: 160, backgroundColor: background},
    ],
    ['expo-notifications', {icon: './assets/notification-icon.png', color: '#f59e0b'}],
    [
      'expo-location',
      {isAndroidBackgroundLocationEnabled: true, isAndroidForegroundServiceEnabled: true},
    ],
    ['expo-camera', {barcodeScannerEnabled: false}],
    'expo-image-picker',
    ['expo-audio', {enableBackgroundPlayback: false}],
    'expo-speech-recognition',
    'expo-secure-store',
    'expo-sqlite',
    [
      'expo-font',
      {
        android: {
          fonts: [
            iconFont('FontAwesome5Free-Solid', 'FontAwesome5_Solid'),
            iconFont('FontAwesome5Free-Regular', 'FontAwesome5_Regular'),
            iconFont('FontAwesome5Free-Brand', 'FontAwesome5_Brands'),
          ],
        },
      },
    ],
    'expo-web-browser',
    '@react-native-community/datetimepicker',
    ['react-native-ble-plx', {neverForLocation: true}],
    [
      'react-native-google-mobile-ads',
      // The package warns at every command without an id for a platform that we don't build.
      {androidAppId: env.TARQUEL_ADMOB_APP_ID ?? SAMPLE_AD_APP, iosAppId: SAMPLE_AD_APP},
    ],
  ],
  extra: {
    googleClientId: env.TARQUEL_GOOGLE_CLIENT_ID,
    localAccount: env.TARQUEL_LOCAL_ACCOUNT,
    pushProjectId: env.TARQUEL_PUSH_PROJECT_ID,
    webHosts,
    shopLinks: {kw905: env.TARQUEL_SHOP_KW905, kw906: env.TARQUEL_SHOP_KW906},
    mapsUrl: env.TARQUEL_MAPS_URL ?? 'https://maps.google.com/maps',
    obdClassicPin: env.TARQUEL_OBD_CLASSIC_PIN,
    admob: {
      androidBannerAdUnitId: env.TARQUEL_ADMOB_BANNER,
      androidInterstitialAdUnitId: env.TARQUEL_ADMOB_INTERSTITIAL,
      androidAppOpenAdUnitId: env.TARQUEL_ADMOB_APP_OPEN,
      androidNativeAdUnitId: env.TARQUEL_ADMOB_NATIVE,
    },
  },
}

/** A tag in the car opens the app; the configuration knows no filters for tags. */
const tagFilter = {
  action: [{$: {'android:name': 'android.nfc.action.NDEF_DISCOVERED'}}],
  category: [{$: {'android:name': 'android.intent.category.DEFAULT'}}],
  data: [{$: {'android:scheme': 'tarquel', 'android:host': 'autodrive'}}],
}

/** Loads the code for a position behind a dark screen. Expo brings another one, which ends it after each. */
const taskLoader = {
  'android:name': 'org.unimodules.core.AppLoader#react-native-headless',
  'android:value': 'com.tarquel.phone.BackgroundAppLoader',
  'tools:replace': 'android:value',
}

/** Gradle reads the key from the environment, so that no file holds it. Without one it takes the one for tests. */
const signing = `
if (System.getenv('TARQUEL_KEYSTORE')) {
    android {
        signingConfigs {
            release {
                storeFile file(System.getenv('TARQUEL_KEYSTORE'))
                storePassword System.getenv('TARQUEL_KEYSTORE_PASSWORD')
                keyAlias System.getenv('TARQUEL_KEY_ALIAS')
                keyPassword System.getenv('TARQUEL_KEY_PASSWORD') ?: System.getenv('TARQUEL_KEYSTORE_PASSWORD')
            }
        }
        buildTypes {
            release {
                signingConfig signingConfigs.release
            }
        }
    }
}
`

const signed = withAppBuildGradle(config, ({modResults, ...rest}) => {
  // The same file is prepared again and again.
  if (!modResults.contents.includes(signing)) modResults.contents += signing
  return {modResults, ...rest}
})

export default withAndroidManifest(signed, ({modResults, ...rest}) => {
  AndroidConfig.Manifest.ensureToolsAvailable(modResults)
  const application = AndroidConfig.Manifest.getMainApplicationOrThrow(modResults)
  const others = application['meta-data']?.filter(
    ({$}) => $['android:name'] !== taskLoader['android:name'],
  )
  application['meta-data'] = [...(others ?? []), {$: taskLoader}]

  const activity = AndroidConfig.Manifest.getMainActivityOrThrow(modResults)
  // The cockpit goes on in a small window while another app is open.
  activity.$['android:supportsPictureInPicture'] = 'true'
  activity.$['android:resizeableActivity'] = 'true'
  const filters = activity['intent-filter'] ?? []
  // The same manifest is prepared again and again.
  const isThere = JSON.stringify(filters).includes('NDEF_DISCOVERED')
  activity['intent-filter'] = isThere ? filters : [...filters, tagFilter]
  return {modResults, ...rest}
})
