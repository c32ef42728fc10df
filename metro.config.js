const {createHash} = require('node:crypto')
const {getConfig} = require('expo/config')
const {getDefaultConfig} = require('expo/metro-config')
require('./scripts/mapPage')

const config = getDefaultConfig(__dirname)

// Both are written into the code, so code cached under other settings is of no use.
const settings = JSON.stringify([getConfig(__dirname).exp, process.env.EXPO_PUBLIC_BASE_URL])
config.cacheVersion = createHash('sha256').update(settings).digest('hex')

// A module runs when it is first used, not when the app starts.
config.transformer.getTransformOptions = async () => ({transform: {inlineRequires: true}})

// Android has the icons' fonts built in (see app.config.ts), so its bundle needn't bring them again.
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'android' && name.endsWith('.ttf')
    ? {type: 'empty'}
    : context.resolveRequest(context, name, platform)

// At the first error, even a caught one, a browser reads the whole script anew if that is still running. So the app
// starts right after it. A phone draws nothing unless the app is there at once.
config.serializer.getRunModuleStatement = (module, prefix) => {
  const start = `${prefix}__r(${module})`
  return `globalThis.document ? queueMicrotask(() => ${start}) : ${start};`
}

module.exports = config
