import {execFileSync} from 'node:child_process'
import {readdirSync, readFileSync, statSync} from 'node:fs'
import {join} from 'node:path'
import {transformAsync} from '@babel/core'
import {build, type Plugin} from 'esbuild'

/** A whole app, as it is released. */
export function bundleApp(platform: 'web' | 'android', folder: string, project = '.') {
  execFileSync(process.execPath, ['scripts/bundle.mjs', platform, folder, project])
  const bytes = readdirSync(folder, {recursive: true, encoding: 'utf8'})
    .filter(name => /\.(js|hbc)$/.test(name))
    .reduce((sum, name) => sum + statSync(join(folder, name)).size, 0)
  return {folder, megabytes: bytes / 1e6}
}

/** Prepares the code for reanimated as the app's own bundles do. Without it no animated value moves. */
const animations: Plugin = {
  name: 'animations',
  setup: ({onLoad}) =>
    onLoad({filter: /\/src\/.*\.tsx?$/}, async ({path}) => {
      const source = readFileSync(path, 'utf8')
      if (!source.includes('react-native-reanimated')) return
      const prepared = await transformAsync(source, {
        filename: path,
        configFile: false,
        plugins: [
          ['@babel/plugin-syntax-typescript', {isTSX: true}],
          'react-native-worklets/plugin',
        ],
      })
      return {contents: prepared?.code ?? source, loader: 'tsx'}
    }),
}

/** A script for an empty page, for parts of the app that are measured alone. */
export async function bundleScript(entry: string): Promise<string> {
  const {outputFiles} = await build({
    entryPoints: [entry],
    write: false,
    bundle: true,
    plugins: [animations],
    minify: true,
    jsx: 'automatic',
    alias: {'react-native': 'react-native-web'},
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.json'],
    loader: {'.js': 'jsx', '.ttf': 'dataurl', '.png': 'dataurl'},
    define: {'process.env.NODE_ENV': '"production"', __DEV__: 'false', global: 'globalThis'},
    banner: {js: 'globalThis.process = {env: {}};'},
  })
  return outputFiles[0]?.text ?? ''
}
