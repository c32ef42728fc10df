import * as SecureStore from 'expo-secure-store'
import Storage from 'expo-sqlite/kv-store'
import {createMMKV} from 'react-native-mmkv'
import type {Stores} from './types'

export type {FastStore, TextStore} from './types'

const protection: SecureStore.SecureStoreOptions = {
  keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
}

const stores: Stores = {
  kv: {
    get: key => Storage.getItemAsync(key),
    set: (key, text) => Storage.setItemAsync(key, text),
    remove: async key => {
      await Storage.removeItemAsync(key)
    },
    keys: () => Storage.getAllKeysAsync(),
    setAtOnce: (key, text) => Storage.setItemSync(key, text),
  },
  secure: {
    get: key => SecureStore.getItemAsync(key, protection),
    set: (key, text) => SecureStore.setItemAsync(key, text, protection),
    remove: key => SecureStore.deleteItemAsync(key, protection),
  },
  openFast(id) {
    const instance = createMMKV({id})
    return {
      get: key => instance.getString(key) ?? null,
      set: (key, text) => instance.set(key, text),
      remove: key => {
        instance.remove(key)
      },
    }
  },
}

export const {kv, secure, openFast} = stores
