import {execFileSync} from 'node:child_process'
import {readdirSync, statSync} from 'node:fs'
import {join} from 'node:path'
import {build} from 'esbuild'

/** A whole app, as it is released. */
export function bundleApp(platform: 'web' | 'android', folder: string, project = '.') {
  execFileSync(process.execPath, ['scripts/bundle.mjs', platform, folder, project])
  const bytes = readdirSync(folder, {recursive: true, encoding: 'utf8'})
    .filter(name => /\.(js|hbc)$/.test(name))
    .reduce((sum, name) => sum + statSync(join(folder, name)).size, 0)
  return {folder, megabytes: bytes / 1e6}
}

/** A script for a page of its own, which measures only what it shows. */
export async function bundleScript(entry: string): Promise<string> {
  const {outputFiles} = await build({
    entryPoints: [entry],
    write: false,
    bundle: true,
    minify: true,
    jsx: 'automatic',
    alias: {'react-native': 'react-native-web'},
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.json'],
    loader: {'.js': 'jsx', '.ttf': 'dataurl'},
    define: {'process.env.NODE_ENV': '"production"', __DEV__: 'false', global: 'globalThis'},
    banner: {js: 'globalThis.process = {env: {}};'},
  })
  return outputFiles[0]?.text ?? ''
}
