/**
 * The browser runs worklets as plain functions, so there the build leaves out the copy of their source that
 * the phone's second JavaScript engine needs.
 */
module.exports = (api) => {
  const web = api.caller((caller) => caller?.platform === 'web');
  return web
    ? {
        presets: [['babel-preset-expo', { worklets: false, reanimated: false }]],
        plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
      }
    : { presets: ['babel-preset-expo'] };
};
