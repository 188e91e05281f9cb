import { readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import path from 'node:path';

import { root } from '@/scripts/lib/run';

export type FaultKind =
  | 'exception'
  | 'unhandled rejection'
  | 'console error'
  | 'warning of React'
  | 'refused argument'
  | 'refused view property'
  | 'misuse of a native module'
  /** The app uses a native function that the simulated phone doesn't have yet. */
  | 'missing on this phone';

export const BUNDLE = 'bundle.js';

/** A position in the bundle. Development builds write it with a server's address, though no server runs. */
const PLACE = /(?:http:\/\/localhost\S*?|bundle\.js):(\d+):(\d+)/g;
/** Lines of a stack trace that don't belong to the app's own code. */
const OF_OTHERS = /^\s+at .*(node_modules\/react-native\/|bundle\.js:|node:|e2e\/phone\/)/;
const LONGEST = 1500;

/** The faults that were found while the app ran. Any of them fails the journey. */
export class Faults {
  readonly texts = new Set<string>();
  /** Resolves at the first exception, which would end the app on a real phone. */
  readonly exception: Promise<void>;
  #thrown: () => void = () => {};
  #map?: SourceMap;

  constructor(private readonly mapFile: string) {
    this.exception = new Promise((resolve) => (this.#thrown = resolve));
  }

  add(kind: FaultKind, text: string): void {
    const lines = this.#inSources(text)
      .split('\n')
      .filter((line) => !OF_OTHERS.test(line));
    this.texts.add(`${kind}: ${lines.join('\n').trim().slice(0, LONGEST)}`);
    if (kind === 'exception') this.#thrown();
  }

  /** Turns positions in the bundle into positions in the project's files. */
  #inSources(text: string): string {
    return text.replace(PLACE, (place, line, column) => {
      this.#map ??= new SourceMap(JSON.parse(readFileSync(this.mapFile, 'utf8')));
      const found = this.#map.findEntry(Number(line) - 1, Number(column) - 1);
      if (!('originalSource' in found)) return place;
      const source = path.relative(root, path.resolve('/', found.originalSource));
      return `${source.startsWith('..') ? found.originalSource.slice(1) : source}:${found.originalLine + 1}`;
    });
  }
}

export function describeError(error: unknown): string {
  const { stack, message, componentStack } = Object(error) as Record<string, unknown>;
  return [stack ?? message ?? error, componentStack].filter(Boolean).join('\n');
}
