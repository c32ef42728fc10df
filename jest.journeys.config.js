/** Journeys through the built app in Chromium; `npm test` builds it and says where it stands. */
module.exports = {
  displayName: 'journeys',
  testEnvironment: 'node',
  testMatch: ['<rootDir>/e2e/**/*.test.ts'],
  moduleNameMapper: {'^@/(.*)$': '<rootDir>/src/$1'},
  testTimeout: 60_000,
}
