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
const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (...bundle) => {
  const result = await serialize(...bundle);
  if (process.env.DUMP) {
    const [e, pre, graph, o] = bundle;
    require('fs').writeFileSync(
      process.env.DUMP,
      JSON.stringify(Object.fromEntries([...graph.dependencies.keys()].map((p) => [o.createModuleId(p), p]))),
    );
  }
  // The development server's answer has no files, and a source map fits only the whole script.
  if (!result.artifacts || result.artifacts.some(({ type }) => type === 'map')) return result;
  return {
    ...result,
    artifacts: result.artifacts.flatMap((file) => (isEntry(file) ? divide(file) : [file])),
  };
};

/** The scripts of pages are loaded later, and what they share hardly runs at the start. */
const isEntry = ({ type, metadata, filename }) =>
  type === 'js' && metadata.isAsync === false && /\/(index|entry)-/.test(filename);

/** Cuts a script between its modules. The last part runs them and keeps the script's name. */
function divide(file) {
  const parts = [''];
  for (const module of file.source.split(/^(?=__d\()/m)) {
    if (parts.at(-1).length + module.length > LARGEST_SCRIPT) parts.push('');
    parts[parts.length - 1] += module;
  }
  return parts.map((part, i) => ({
    ...file,
    filename: i === parts.length - 1 ? file.filename : file.filename.replace(/\.js$/, `-${i + 1}.js`),
    source: COMPILE_AHEAD + part,
  }));
}

module.exports = config;
