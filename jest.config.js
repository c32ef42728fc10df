const paths = {'^@/(.*)$': '<rootDir>/src/$1'}

/** Screens and services run on the browser's bindings; the backend and the scripts on plain Node. */
module.exports = {
  // Enough for whole screens on a busy machine.
  testTimeout: 60_000,
  projects: [
    {
      displayName: 'app',
      preset: 'jest-expo/web',
      testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
      moduleNameMapper: paths,
      setupFiles: ['<rootDir>/test/setup.ts'],
      transformIgnorePatterns: [
        'node_modules/(?!((jest-)?react-native|@react-native(-community)?|expo(nent)?|@expo(nent)?/.*|@expo-google-fonts/.*|react-navigation|@react-navigation/.*|react-native-svg|@shopify/.*))',
      ],
    },
    {
      displayName: 'backend',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/{backend,scripts}/**/*.test.ts'],
      moduleNameMapper: paths,
      // Fastify's inject() loads this one, which is written as an ES module.
      transformIgnorePatterns: ['node_modules/(?!cookie/)'],
    },
  ],
}
