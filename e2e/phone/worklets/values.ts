import type { Engine } from '../engine';
import type { ShadowNode, Tree } from '../views/tree';

export type Call = (...given: unknown[]) => unknown;

/** A value on its way from one engine to the other. */
type Content =
  | { kind: 'plain'; value: unknown }
  | { kind: 'array' | 'set'; items: Packed[] }
  | { kind: 'object' | 'worklet' | 'initializer'; properties: [string, Packed][]; view?: ShadowNode }
  | { kind: 'function'; call: Call; home: Engine }
  /** A value that both engines can change. */
  | { kind: 'synchronizable'; value: Packed }
  /** A value that lives in the engine of worklets, which the other one reads from there. */
  | { kind: 'shareable'; initial: Packed; forHost: Packed; forGuest: Packed };

export class Packed {
  /** The engine of worklets makes the value once and keeps it. */
  isKept = false;
  #kept?: { value: unknown };
  #first?: { engine: Engine; value: unknown };

  constructor(readonly content: Content) {}

  keep(make: () => unknown): unknown {
    this.#kept ??= { value: make() };
    return this.#kept.value;
  }

  /** It becomes one object in the first engine that asks for it. */
  once(engine: Engine, make: () => unknown): unknown {
    this.#first ??= { engine, value: make() };
    return this.#first.engine === engine ? this.#first.value : make();
  }
}

/** The functions of react-native-worklets that finish a value inside an engine, by their global names. */
const unpacker = (engine: Engine, name: string) => engine.global[`__${name}`] as Call;

/** Packs values of one engine and unpacks them in the other. */
export class Values {
  readonly #packed = new WeakMap<object, Packed>();

  constructor(
    private readonly tree: Tree,
    private readonly ui: Engine,
    private readonly isDevelopment: boolean,
  ) {}

  /** The object by which JavaScript holds a packed value. */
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

  /** Packs the properties of an object, whose values are packed already. `source` is what they came from. */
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
