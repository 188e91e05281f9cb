import type { Engine } from '../engine';
import type { ShadowNode, Tree } from '../views/tree';

export type Call = (...given: unknown[]) => unknown;

/** A value that is passed from one engine to the other. */
type Content =
  | { kind: 'plain'; value: unknown }
  | { kind: 'array' | 'set'; items: Packed[] }
  | { kind: 'object' | 'worklet' | 'initializer'; properties: [string, Packed][]; view?: ShadowNode }
  | { kind: 'function'; call: Call; home: Engine }
  /** A value that both engines can change. */
  | { kind: 'synchronizable'; value: Packed }
  /** A value that lives in the engine of worklets. The app's engine reads it from there. */
  | { kind: 'shareable'; initial: Packed; forHost: Packed; forGuest: Packed };

export class Packed {
  /** Whether the engine of worklets unpacks the value only once and keeps the result. */
  isKept = false;
  #kept?: { value: unknown };
  #first?: { engine: Engine; value: unknown };

  constructor(readonly content: Content) {}

  keep(make: () => unknown): unknown {
    this.#kept ??= { value: make() };
    return this.#kept.value;
  }

  /** Returns the same object each time to the first engine that asks, and a new one to the other engine. */
  once(engine: Engine, make: () => unknown): unknown {
    this.#first ??= { engine, value: make() };
    return this.#first.engine === engine ? this.#first.value : make();
  }
}

/** The function of react-native-worklets that completes an unpacked value, from the engine's globals. */
const unpacker = (engine: Engine, name: string) => engine.global[`__${name}`] as Call;

/** Packs values of one engine and unpacks them in the other. */
export class Values {
  readonly #packed = new WeakMap<object, Packed>();

  constructor(
    private readonly tree: Tree,
    private readonly ui: Engine,
    private readonly isDevelopment: boolean,
  ) {}

  /** Makes an object that stands for a packed value in JavaScript. */
  hold(engine: Engine, content: Content | Packed): object {
    const object = engine.object({ __serializableRef: true });
    this.#packed.set(object, content instanceof Packed ? content : new Packed(content));
    return object;
  }

  read(engine: Engine, object: unknown): Packed {
    if (object === undefined) return new Packed({ kind: 'plain', value: undefined });
    const packed = this.#packed.get(Object(object));
    if (packed) return packed;
    throw engine.error('[Worklets] Expecting the object to be of type SerializableJSRef.');
  }

  /** Packs an object whose property values are packed already. `source` is the object that it was made from. */
  properties(engine: Engine, object: object, source: object = object) {
    const entries = Object.entries(object).map(([name, value]): [string, Packed] => [
      name,
      this.read(engine, value),
    ]);
    return { properties: entries, view: this.tree.nodeOf(source) };
  }

  unpack(packed: Packed, engine: Engine): unknown {
    const make = () => this.#make(packed, engine);
    return packed.isKept && engine === this.ui ? packed.keep(make) : make();
  }

  #make(packed: Packed, engine: Engine): unknown {
    const { content } = packed;
    const open = (inner: Packed) => this.unpack(inner, engine);
    const finish = (name: string, ...given: unknown[]) => unpacker(engine, name)(...given);
    const openObject = ({ properties, view }: { properties: [string, Packed][]; view?: ShadowNode }) => {
      const object = view ? this.tree.hold(view, engine) : engine.make.object();
      return Object.assign(
        object,
        Object.fromEntries(properties.map(([name, value]) => [name, open(value)])),
      );
    };
    switch (content.kind) {
      case 'plain':
        return content.value;
      case 'array':
        return engine.make.array(content.items.map(open));
      case 'set':
        return engine.make.set(content.items.map(open));
      case 'object':
        return openObject(content);
      case 'worklet':
        return finish('valueUnpacker', openObject(content), 'Worklet');
      case 'initializer':
        return packed.once(engine, () => finish('valueUnpacker', openObject(content), 'Handle'));
      case 'function': {
        if (engine === content.home) return content.call;
        const held = this.hold(engine, packed);
        return this.isDevelopment ? finish('valueUnpacker', held, 'RemoteFunction', content.call.name) : held;
      }
      case 'synchronizable':
        return finish('synchronizableUnpacker', this.hold(engine, packed));
      case 'shareable':
        return engine === this.ui
          ? packed.keep(() => finish('shareableHostUnpacker', open(content.initial), open(content.forHost)))
          : finish('shareableGuestUnpacker', UI_RUNTIME, this.hold(engine, packed), open(content.forGuest));
    }
  }
}

const UI_RUNTIME = 2;
