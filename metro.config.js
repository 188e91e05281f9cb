const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The bundler writes the build settings into the code and keeps the result: without them in the
// cache's key, a build would go on with the settings of an earlier one.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

// A module runs when it is first used, so that the start runs only what it needs. A module that matters for what
// it does while it runs must be imported for nothing else: `import './x'`.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// A beat of half an hour takes a third of the room that it would take as MP3.
config.resolver.assetExts.push('ogg');

// Chromium then compiles all of a script on another thread, rather than each function on the first call.
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad\n';
const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (...bundle) => {
  const result = await serialize(...bundle);
  // The development server's answer has no files.
  for (const file of result.artifacts ?? []) {
    if (!file.filename.startsWith('_expo/static/js/web/')) continue;
    if (file.type === 'js') file.source = COMPILE_AHEAD + file.source;
    if (file.type === 'map') {
      const map = JSON.parse(file.source);
      file.source = JSON.stringify({ ...map, mappings: `;${map.mappings}` });
    }
  }
  return result;
};

module.exports = config;
