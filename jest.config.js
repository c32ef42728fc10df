const {transformIgnorePatterns} = require('jest-expo/jest-preset')
require('./scripts/mapPage')

// In UTC a day of the server's would pass for one of the phone's.
process.env.TZ = 'Asia/Ho_Chi_Minh'

const paths = {'^@/(.*)$': '<rootDir>/src/$1'}

/** Screens and services run on the browser's bindings; the backend on plain Node. */
module.exports = {
  // Enough for whole screens on a busy machine.
  testTimeout: 600_000,
  projects: [
    {
      displayName: 'app',
      preset: 'jest-expo/web',
      testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
      moduleNameMapper: paths,
      setupFiles: ['<rootDir>/test/setup.ts'],
      // The browser's preset doesn't say which packages Jest can't run as they are, the phone's does.
      transformIgnorePatterns,
    },
    {
      displayName: 'backend',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/backend/**/*.test.ts'],
      moduleNameMapper: paths,
      // Fastify's inject() loads this one, which is written as an ES module.
      transformIgnorePatterns: ['node_modules/(?!cookie/)'],
    },
  ],
}
