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
  /** The app needs something that this phone doesn't have yet. */
  | 'missing on this phone';

export const BUNDLE = 'bundle.js';

/** A development build names its server's address, though there is none. */
const PLACE = /(?:http:\/\/localhost\S*?|bundle\.js):(\d+):(\d+)/g;
/** These calls hide those of the app. */
const OF_OTHERS = /^\s+at .*(node_modules\/react-native\/|bundle\.js:|node:|e2e\/phone\/)/;
const LONGEST = 1500;

/** What went wrong while the app ran. Each of these fails a journey. */
export class Faults {
  readonly texts = new Set<string>();
  /** Resolves with the first exception: on a real phone it ends the app. */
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

  /** Turns places in the bundle into places in the project's files. */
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
