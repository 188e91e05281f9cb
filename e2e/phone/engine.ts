import vm from 'node:vm';

/** Globals and methods that Node's engine has and the phone's lacks. */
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
 * A separate JavaScript engine: the app has one for its code and one for worklets. Each engine has its own `Array` and
 * `Error`, and `instanceof` recognises only these. So native code must make a value inside the engine that gets it.
 */
export class Engine {
  readonly context = vm.createContext({});
  // The app's packages add globals of any name and type.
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

  /** Copies plain data into this engine. */
  copy<Value>(value: Value): Value {
    return value === undefined ? value : (this.make.parse(JSON.stringify(value)) as Value);
  }

  /** Makes an object with these properties in this engine. Their values are not copied. */
  object(properties: object): Record<string, unknown> {
    return Object.assign(this.make.object(), properties);
  }

  error(message: string): Error {
    return this.make.error(message);
  }
}
