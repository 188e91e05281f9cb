import { bin, run, SECOND_TRY, type Finished } from './lib/run';

/** The checks that must pass before a change is merged. They end with a summary. */
interface Step {
  name: string;
  command: [string, string[]];
  /** Reads the numbers from the step's output. A step without this counts as one check. */
  counts?: (output: string) => Counts;
}

interface Counts {
  passed: number;
  failed: number;
  /** The names of tests that failed at first, a line each. */
  secondTries?: string;
}

const number = (text: string, pattern: RegExp) => Number(pattern.exec(text)?.[1] ?? 0);
// Test runners may colour their summary.
const plain = (text: string) => text.replace(/\u001b\[[0-9;]*m/g, '');

const PASSED = /^\s*(\d+) passed/m;
const FAILED = /^\s*(\d+) failed/m;

/** What journeys print at the end: in the browser and on the phone, with or without a second try. */
function countJourneys(output: string): Counts {
  const [first, second] = output.split(SECOND_TRY);
  const last = second ?? first;
  return {
    passed: number(first, PASSED) + number(second ?? '', PASSED),
    failed: number(last, FAILED) + number(last, /^\s*(\d+) did not run/m),
    secondTries: second && /^\s*\d+ failed\n((?: {4}.*\n)+)/m.exec(first)?.[1],
  };
}

/**
 * The groups run one after another, the steps of a group side by side. Journeys have groups of their own, since a busy
 * machine would disturb them.
 */
const groups: Step[][] = [
  [
    { name: 'types', command: [bin('tsc'), ['--noEmit']] },
    { name: 'lint', command: [bin('eslint'), ['.', '--max-warnings', '0']] },
    { name: 'format', command: [bin('prettier'), ['--check', '.']] },
    {
      name: 'unit tests',
      command: [bin('vitest'), ['run']],
      counts: (output) => {
        const line = /^\s*Tests .*$/m.exec(output)?.[0] ?? '';
        return { passed: number(line, /(\d+) passed/), failed: number(line, /(\d+) failed/) };
      },
    },
    { name: 'browser build', command: [bin('tsx'), ['scripts/bundle.ts', '--check']] },
  ],
  [{ name: 'browser journeys', command: [bin('tsx'), ['scripts/e2e.ts']], counts: countJourneys }],
  [{ name: 'phone journeys', command: [bin('tsx'), ['scripts/phone.ts']], counts: countJourneys }],
];

// In a log file, colours would be unreadable signs.
if (!process.stdout.isTTY) process.env.NO_COLOR = '1';

async function main() {
  let passed = 0;
  let failed = 0;
  const summary: string[] = [];
  const take = (step: Step, { code, output }: Finished, seconds: number) => {
    const found: Counts = step.counts?.(plain(output)) ?? { passed: code === 0 ? 1 : 0, failed: 0 };
    // A step also fails with an error code, whatever its numbers say, and when it has tested nothing.
    if (code !== 0 || found.passed + found.failed === 0) found.failed = Math.max(1, found.failed);
    passed += found.passed;
    failed += found.failed;
    const result = found.failed
      ? `FAILED (${found.failed} of ${found.passed + found.failed})`
      : `${found.passed} ok`;
    summary.push(`  ${step.name.padEnd(18)}${result.padEnd(22)}${seconds.toFixed(0)} s`);
    if (found.secondTries) summary.push(`  Needed a second try:\n${found.secondTries.trimEnd()}`);
  };
  for (const group of groups) {
    console.log(`\n— ${group.map(({ name }) => name).join(', ')}`);
    // The output of steps that run side by side is printed when they end, so that it does not mix.
    const silent = group.length > 1;
    const runStep = async (step: Step) => {
      const start = Date.now();
      const finished = await run(...step.command, { silent });
      if (silent) console.log(`\n${step.name}:\n${finished.output.trim() || 'nothing to report'}`);
      return { step, finished, seconds: (Date.now() - start) / 1000 };
    };
    const results = await Promise.all(group.map(runStep));
    for (const { step, finished, seconds } of results) take(step, finished, seconds);
  }
  console.log(`\n${summary.join('\n')}\n\n${passed} passed, ${failed} failed`);
  process.exit(failed ? 1 : 0);
}

void main();
