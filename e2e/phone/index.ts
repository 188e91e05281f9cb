import { journeys } from './journeys';
import { Phone } from './phone';

/**
 * The app's Android bundle on a simulated phone: `npm run phone` starts this once for each journey, with its name and
 * the folder of a build.
 *
 * Real are the app's JavaScript, React Native's and its layout engine. Worklets run in an engine of their own, as on a
 * phone, and native modules check their arguments against the sources of their packages. So this finds what neither
 * the browser nor unit tests show. It cannot tell how anything looks, moves or sounds, nor whether the native code
 * builds.
 *
 * `phone.ts` is the phone with its owner, `app.ts` a process of the app. `views/` does what Android's views do,
 * `native/` what native modules do, by their `specs/`.
 *
 * "missing on this phone" in a result names a function that the app needs and that is not here yet; an exception can
 * do so, too, since C++ modules have no list of theirs. Add it under its module's native name,
 * in `native/expo/` for a module of Expo's and in `native/` for others, and let it answer as the package's Android
 * code does.
 */
async function main([name, build]: string[]): Promise<string[]> {
  // It can only be loaded this way.
  const { default: yoga } = await import('yoga-layout');
  const phone = new Phone(build, yoga);
  const problems: string[] = [];
  try {
    await Promise.race([journeys[name](phone), phone.faults.exception]);
  } catch (error) {
    problems.push(error instanceof Error ? error.message : String(error));
  }
  phone.end();
  // What the journey missed mostly follows from a fault before.
  return [...phone.faults.texts, ...problems];
}

main(process.argv.slice(2)).then((problems) => {
  console.log(problems.join('\n\n'));
  process.exit(problems.length ? 1 : 0);
});
