import { journeys } from './journeys';
import { Phone } from './phone';

// One journey in a process of its own: `index.ts <name> <folder with the build> [--production]`.

async function main([name, build, kind]: string[]): Promise<string[]> {
  // It is an ES module that waits while it loads.
  const { default: yoga } = await import('yoga-layout');
  const phone = new Phone(build, kind !== '--production', yoga);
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
