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

// The page waits for the script that takes longest to compile, since each is compiled on a thread of its own.
const LARGEST_SCRIPT = 900_000;
// With this first line Chromium compiles a whole script on that thread, rather than each function on its first call.
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad\n';
// Nothing moves before the first screen stands.
const RUNS_LATER =
  /node_modules\/(react-native-reanimated|react-native-worklets|react-native-gesture-handler|@egjs\/hammerjs)\//;

const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (...bundle) => {
  const result = await serialize(...bundle);
  // The development server's answer has no files, and a source map fits only the whole script.
  if (!result.artifacts || result.artifacts.some(({ type }) => type === 'map')) return result;
  const [, , graph, { createModuleId }] = bundle;
  const later = [...graph.dependencies.keys()].filter((path) => RUNS_LATER.test(path));
  const divide = divider(new Set(later.map((path) => String(createModuleId(path)))));
  return { ...result, artifacts: result.artifacts.flatMap((file) => (isEntry(file) ? divide(file) : file)) };
};

/** The scripts of pages are loaded later, and what they share hardly runs at the start. */
const isEntry = ({ filename, metadata }) =>
  /^_expo\/static\/js\/web\/(index|entry)-.*\.js$/.test(filename) && !metadata.isAsync;

/** Cuts a script between its modules, each of which is a call of `__d`. The last part runs them and keeps the name. */
const divider = (later) => (file) => {
  const modules = file.source.split(/^(?=__d\()/m);
  const idOf = (module) => /,(\d+),(\[[^\]]*\]|\{.*\})\);\s*$/.exec(module)?.[1];
  const waiting = modules.filter((module) => later.has(idOf(module)));
  const running = modules.filter((module) => !waiting.includes(module));
  const { length } = running.join('');
  const count = Math.ceil(length / LARGEST_SCRIPT);
  const parts = [''];
  for (const module of running) {
    if (parts.at(-1).length >= length / count) parts.push('');
    parts[parts.length - 1] += module;
  }
  const sources = [waiting.join(''), ...parts.map((part) => COMPILE_AHEAD + part)].filter(Boolean);
  return sources.map((source, i) => ({
    ...file,
    source,
    filename: i === sources.length - 1 ? file.filename : file.filename.replace(/\.js$/, `-${i + 1}.js`),
  }));
};

module.exports = config;
