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

// The browser compiles each script on a thread of its own, and the page waits for the largest.
const LARGEST_SCRIPT = 900_000;
const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (...bundle) => {
  const result = await serialize(...bundle);
  // The development server's answer has no files, and a source map fits only the whole script.
  if (!result.artifacts || result.artifacts.some(({ type }) => type === 'map')) return result;
  return { ...result, artifacts: result.artifacts.flatMap(divide) };
};

/** Cuts a large script between its modules, each of which is a call of `__d`. The last part runs them. */
function divide(file) {
  const { filename, source, metadata } = file;
  if (!filename.startsWith('_expo/static/js/web/') || metadata.isAsync) return file;
  const size = source.length / Math.ceil(source.length / LARGEST_SCRIPT);
  const parts = [''];
  for (const module of source.split(/^(?=__d\()/m)) {
    if (parts.at(-1).length + module.length / 2 > size) parts.push('');
    parts[parts.length - 1] += module;
  }
  const last = parts.length - 1;
  return parts.map((part, i) => ({
    ...file,
    filename: i === last ? filename : filename.replace(/\.js$/, `-${i + 1}.js`),
    source: part,
  }));
}

module.exports = config;
