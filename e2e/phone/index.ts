import { journeys } from './journeys';
import { Phone } from './phone';

/**
 * Runs the app's Android bundle on a simulated phone. `npm run phone` starts this file once for each journey, with the
 * journey's name and the folder of a build.
 *
 * The JavaScript of the app and of React Native is the real one, and so is the layout engine. Worklets run in a
 * separate engine, as on a phone, and native modules check their arguments against the sources of their packages. So
 * the journeys find faults that neither the browser nor unit tests show. They can't tell how anything looks, moves or
 * sounds, nor whether the native code builds.
 *
 * `phone.ts` is the phone with its user, `app.ts` a process of the app. `views/` does what Android's views do,
 * `native/` does what native modules do, and `specs/` reads what these modules declare.
 *
 * "missing on this phone" in a result names a function that the app needs and the simulation lacks. Where the function
 * belongs to a C++ module, the result may be an exception instead, since nothing declares these functions. Add the
 * function under its module's native name, in `native/expo/` for Expo's modules and in `native/` for others, and let it
 * answer as the package's Android code does.
 */
async function main([name, build]: string[]): Promise<string[]> {
  // The package uses `await` at its top level, so only `import()` can load it here.
  const { default: yoga } = await import('yoga-layout');
  const phone = new Phone(build, yoga);
  const problems: string[] = [];
  try {
    await Promise.race([journeys[name](phone), phone.faults.exception]);
  } catch (error) {
    problems.push(error instanceof Error ? error.message : String(error));
  }
  phone.end();
  // The journey's own error comes last, since it mostly follows from one of the faults.
  return [...phone.faults.texts, ...problems];
}

main(process.argv.slice(2)).then((problems) => {
  console.log(problems.join('\n\n'));
  process.exit(problems.length ? 1 : 0);
});
