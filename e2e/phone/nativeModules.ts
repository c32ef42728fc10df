type Members = Record<string, unknown>
type Emit = (event: string, ...values: unknown[]) => void

const size = {width: 1080, height: 2340, scale: 2.75, fontScale: 1, densityDpi: 440}

/**
 * Stand-ins for the functions of native modules that the app needs to start and to sign in. All others answer
 * nothing.
 */
export function nativeModules(
  backendUrl: string,
  secrets: Map<string, string>,
  emit: Emit,
): Record<string, Members> {
  return {
    PlatformConstants: constants({
      Version: 34,
      reactNativeVersion: {major: 0, minor: 85, patch: 3},
    }),
    DeviceInfo: constants({
      Dimensions: {windowPhysicalPixels: size, screenPhysicalPixels: size},
      isEdgeToEdge: true,
    }),
    SourceCode: constants({scriptURL: 'assets://index.android.bundle'}),
    AppState: constants({initialAppState: 'active'}),
    I18nManager: constants({isRTL: false}),
    NativePerformanceCxx: {
      now: () => performance.now(),
      getSupportedPerformanceEntryTypes: () => [],
    },
    NativeMicrotasksCxx: {queueMicrotask},
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (run: (deadline: object) => void) =>
        setTimeout(run, 0, {didTimeout: false, timeRemaining: () => 50}),
      cancelIdleCallback: clearTimeout,
    },
    NativeDOMCxx: {
      measure: (_node: unknown, tell: (...box: number[]) => void) => tell(0, 0, 9, 9, 0, 0),
    },
    IntentAndroid: {getInitialURL: async () => null},
    KeyboardController: {viewPositionInWindow: async () => ({x: 0, y: 0, width: 9, height: 9})},
    Networking: {sendRequest: request(backendUrl, emit)},
    RNCNetInfo: {
      getCurrentState: async () => ({type: 'wifi', isConnected: true, isInternetReachable: true}),
    },
    RNGoogleSignin: {
      playServicesAvailable: async () => true,
      signIn: async () => ({idToken: 'local:demo@example.com'}),
    },
    ExponentConstants: {manifest: JSON.stringify({name: 'Tarquel', slug: 'tarquel'})},
    // Built into the app, so the bundle brings none.
    ExpoFontLoader: {getLoadedFonts: () => ['Solid', 'Regular', 'Brand'].map(ICONS)},
    ExpoDevice: {brand: 'Any', modelName: 'Phone', deviceName: 'Phone', platformApiLevel: 34},
    ExpoApplication: {androidId: 'abcdef0123456789'},
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
      setValueWithKeyAsync: async (text: string, key: string) => void secrets.set(key, text),
      deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
    },
    ExpoSQLite: sqlite(),
  }
}

const ICONS = (style: string) => `FontAwesome5Free-${style}`

const constants = (values: object): Members => ({getConstants: () => values})

/** React Native's network module. It sends the app's requests to the test's backend. */
const request =
  (backendUrl: string, emit: Emit) =>
  async (
    method: string,
    url: string,
    id: number,
    headers: [string, string][],
    data: {string?: string},
  ) => {
    try {
      const answer = await fetch(new URL(url, backendUrl), {
        method,
        headers,
        body: data.string,
      })
      const text = await answer.text()
      emit('didReceiveNetworkResponse', [
        id,
        answer.status,
        Object.fromEntries(answer.headers),
        url,
      ])
      emit('didReceiveNetworkData', [id, text])
      emit('didCompleteNetworkResponse', [id, null])
    } catch (error) {
      emit('didCompleteNetworkResponse', [id, String(error)])
    }
  }

/** As much of expo-sqlite's database as its key-value store uses. */
function sqlite(): Members {
  const values = new Map<unknown, unknown>()

  class NativeDatabase {
    async initAsync() {}
    initSync() {}
    async execAsync() {}
    execSync() {}
    async prepareAsync(statement: NativeStatement, sql: string) {
      statement.sql = sql
    }
    prepareSync(statement: NativeStatement, sql: string) {
      statement.sql = sql
    }
  }

  class NativeStatement {
    sql = ''
    runSync(_database: unknown, parameters: object) {
      const [key, value] = Object.values(parameters)
      if (this.sql.startsWith('INSERT')) values.set(key, value)
      if (this.sql.startsWith('DELETE')) values.delete(key)
      const row = this.sql.startsWith('PRAGMA') ? [1] : values.has(key) ? [values.get(key)] : []
      return {lastInsertRowId: 0, changes: 1, firstRowValues: row}
    }
    async runAsync(database: unknown, parameters: object) {
      return this.runSync(database, parameters)
    }
    getColumnNamesSync() {
      return [this.sql.startsWith('PRAGMA') ? 'user_version' : 'value']
    }
    async getColumnNamesAsync() {
      return this.getColumnNamesSync()
    }
    async stepAsync() {}
    stepSync() {}
    async resetAsync() {}
    resetSync() {}
    async finalizeAsync() {}
    finalizeSync() {}
  }

  return {NativeDatabase, NativeStatement, defaultDatabaseDirectory: '/data'}
}

/** One object for all native parts of react-native-mmkv: the store, its factory and the platform. */
export function fastStore() {
  const texts = new Map<string, string>()
  const store = {
    getBaseDirectory: () => '/data',
    initializeMMKV() {},
    createMMKV: () => store,
    getString: (key: string) => texts.get(key),
    set: (key: string, text: string) => void texts.set(key, text),
    remove: (key: string) => texts.delete(key),
    trim() {},
  }
  return store
}
