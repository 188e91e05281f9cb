const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The bundler writes the build settings into the code and caches the result. Without the settings in the cache's key, a
// build could use those of an earlier one.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

// Each module runs when it is first used, so that the start runs only what it needs. A module that has to run at once
// needs an import without names: `import './x'`.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// The half-hour beat for jogging takes a third of the space that it would take as MP3.
config.resolver.assetExts.push('ogg');

// Largest size of a script, in characters. The browser compiles scripts in parallel, and the page waits for the
// largest.
const LARGEST_SCRIPT = 900_000;
const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (...bundle) => {
  const result = await serialize(...bundle);
  // The development server returns no files to divide, and a source map fits only the whole script.
  if (!result.artifacts || result.artifacts.some(({ type }) => type === 'map')) return result;
  return { ...result, artifacts: result.artifacts.flatMap(divide) };
};

/** Divides a large script between its modules, each of which is a call of `__d`. The last part runs them. */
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
