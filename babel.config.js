module.exports = api => {
  const testing = api.env('test')
  return {
    presets: ['babel-preset-expo'],
    // Jest runs CommonJS, where a lazy import() has to become a require.
    plugins: testing ? ['@babel/plugin-transform-dynamic-import'] : [],
  }
}
