const {findBrowser} = require('./scripts/machine')
require('./scripts/mapPage')

// The demo's owner and her phone are in Vietnam. The browser takes over the zone.
process.env.TZ = 'Asia/Ho_Chi_Minh'
process.env.CHROMIUM = findBrowser() ?? ''

/** Journeys through the built app in Chromium and on a stand-in for a phone; `npm test` builds both. */
module.exports = {
  displayName: 'journeys',
  testEnvironment: 'node',
  testMatch: ['<rootDir>/e2e/**/*.test.ts'],
  // Functions handed to the page run there, so they may not lean on a compiler's helpers.
  transform: {
    '\\.tsx?$': [
      'babel-jest',
      {
        configFile: false,
        presets: ['@babel/preset-typescript'],
        plugins: ['@babel/plugin-transform-modules-commonjs'],
      },
    ],
  },
  moduleNameMapper: {'^@/(.*)$': '<rootDir>/src/$1'},
  // Enough for a whole journey on a busy machine.
  testTimeout: 300_000,
}
