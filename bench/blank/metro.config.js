const {join} = require('node:path')
const {getDefaultConfig} = require('expo/metro-config')

const config = getDefaultConfig(__dirname)
const project = join(__dirname, '..', '..')
config.watchFolders = [join(project, 'node_modules')]
config.resolver.nodeModulesPaths = [join(project, 'node_modules')]
module.exports = config
