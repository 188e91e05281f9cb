import vm from 'node:vm';

/** What Node's engine has and the phone's lacks. */
const NOT_ON_A_PHONE = {
  globalThis: ['WebAssembly', 'SharedArrayBuffer', 'Atomics', 'console'],
  Intl: ['PluralRules', 'RelativeTimeFormat', 'ListFormat', 'DisplayNames', 'Locale', 'Segmenter'],
  'Intl.DateTimeFormat.prototype': ['formatRange', 'formatRangeToParts'],
  'Intl.NumberFormat.prototype': ['formatRange', 'formatRangeToParts'],
};

const FACTORIES = `({
  object: () => ({}),
  array: (values) => Array.from(values),
  set: (values) => new Set(values),
  bytes: (values) => Uint8Array.from(values),
  error: (message) => new Error(message),
  promise: (begin) => new Promise(begin),
  parse: JSON.parse,
})`;

interface Factories {
  object: () => Record<string, unknown>;
  array: (values: Iterable<unknown>) => unknown[];
  set: (values: Iterable<unknown>) => Set<unknown>;
  bytes: (values: Iterable<number>) => Uint8Array<ArrayBuffer>;
  error: (message: string) => Error;
  promise: (begin: (resolve: (value: unknown) => void, reject: (error: unknown) => void) => void) => object;
  parse: (text: string) => unknown;
}

/**
 * A JavaScript engine of its own: the app has one for its code and one for worklets. Each has its own `Array` and
 * `Error`, so what native code gives to an engine must be made in there: `instanceof` knows nothing else.
 */
export class Engine {
  readonly context = vm.createContext({});
  // Anything can stand there, by names that the app's packages choose.
  readonly global = this.run<Record<string, unknown>>('globalThis');
  readonly make = this.run<Factories>(FACTORIES);

  constructor() {
    for (const [place, names] of Object.entries(NOT_ON_A_PHONE)) {
      for (const name of names) this.run(`delete ${place}.${name}`);
    }
  }

  run<Result>(code: string, filename = 'phone'): Result {
    return vm.runInContext(code, this.context, { filename }) as Result;
  }

  /** A copy of plain data. */
  copy<Value>(value: Value): Value {
    return value === undefined ? value : (this.make.parse(JSON.stringify(value)) as Value);
  }

  /** An object with these properties as they are. */
  object(properties: object): Record<string, unknown> {
    return Object.assign(this.make.object(), properties);
  }

  error(message: string): Error {
    return this.make.error(message);
  }
}
