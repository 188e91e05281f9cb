import type { App } from '../app';
import { command } from './commands';

/** Plain data that JavaScript and native code exchange, such as a view's properties. */
export type Data = Record<string, unknown>;

interface Family {
  tag: number;
  name: string;
  /** React's own object for the view. */
  instance: unknown;
}

/** A view as React described it. React never changes a node: it makes a new one of the same family. */
export class ShadowNode {
  constructor(
    readonly family: Family,
    readonly props: Data,
    readonly children: ShadowNode[] = [],
  ) {}
  get tag() {
    return this.family.tag;
  }
  get name() {
    return this.family.name;
  }
  get text(): string {
    return this.name === 'RCTRawText'
      ? String(this.props.text ?? '')
      : this.children.map(({ text }) => text).join('');
  }
}

export const PRIORITY = { discrete: 2, continuous: 8, usual: 32, idle: 268435456 };

/** The tree of views, and the functions with which React builds it. */
export class Tree {
  /** All views that ever existed, by tag, since events may arrive after a view has gone. */
  readonly families = new Map<number, Family>();
  roots: ShadowNode[] = [];
  /** The function that React has registered to receive the events of views. */
  hear?: (instance: unknown, type: string, event: Data) => void;
  /** The priority that React gives to updates made now. */
  priority = PRIORITY.usual;
  readonly #nodes = new WeakMap<object, ShadowNode>();
  #mounted: Map<number, ShadowNode> | null = null;

  constructor(private readonly app: App) {
    app.main.global.nativeFabricUIManager = this.#functions();
  }

  /** The views that are mounted, by tag. */
  get mounted(): Map<number, ShadowNode> {
    if (this.#mounted) return this.#mounted;
    const mounted = new Map<number, ShadowNode>();
    const add = (node: ShadowNode) => {
      mounted.set(node.tag, node);
      node.children.forEach(add);
    };
    this.roots.forEach(add);
    return (this.#mounted = mounted);
  }

  /** The view that an object in JavaScript stands for. */
  nodeOf(object: unknown): ShadowNode | undefined {
    return this.#nodes.get(Object(object));
  }

  /** Makes an object that stands for the view in an engine's JavaScript. */
  hold(node: ShadowNode, engine = this.app.main): object {
    const object = engine.make.object();
    this.#nodes.set(object, node);
    return object;
  }

  #boxOf(object: object) {
    const nowhere = { x: 0, y: 0, width: 0, height: 0, left: 0, top: 0 };
    return this.app.layout.boxes.get(this.nodeOf(object)!.tag) ?? nowhere;
  }

  readonly measuring = {
    measure: (object: object, answer: (...place: number[]) => void) => {
      const { x, y, width, height, left, top } = this.#boxOf(object);
      answer(x, y, width, height, left, top);
    },
    measureInWindow: (object: object, answer: (...place: number[]) => void) => {
      const { width, height, left, top } = this.#boxOf(object);
      answer(left, top, width, height);
    },
    measureLayout: (
      object: object,
      around: object,
      _fail: () => void,
      answer: (...place: number[]) => void,
    ) => {
      const [inner, outer] = [this.#boxOf(object), this.#boxOf(around)];
      answer(inner.left - outer.left, inner.top - outer.top, inner.width, inner.height);
    },
  };

  #clone(object: object, props: Data | null, keepsChildren: boolean): object {
    const { family, props: old, children } = this.nodeOf(object)!;
    if (props) this.app.checkProperties(family.name, props);
    return this.hold(new ShadowNode(family, { ...old, ...props }, keepsChildren ? children : []));
  }

  #functions() {
    const { app } = this;
    return {
      createNode: (tag: number, name: string, _root: number, props: Data | null, instance: unknown) => {
        const family = { tag, name, instance };
        this.families.set(tag, family);
        app.checkProperties(name, props ?? {});
        return this.hold(new ShadowNode(family, { ...props }));
      },
      cloneNodeWithNewProps: (object: object, props: Data) => this.#clone(object, props, true),
      cloneNodeWithNewChildren: (object: object) => this.#clone(object, null, false),
      cloneNodeWithNewChildrenAndProps: (object: object, props: Data) => this.#clone(object, props, false),
      appendChild: (parent: object, child: object) => {
        this.nodeOf(parent)!.children.push(this.nodeOf(child)!);
        return parent;
      },
      createChildSet: () => app.main.make.array([]),
      appendChildToSet: (set: object[], child: object) => void set.push(child),
      completeRoot: (_root: number, set: object[]) => {
        this.roots = set.map((object) => this.nodeOf(object)!);
        this.#mounted = null;
        app.layout.forget();
        app.views.mountSoon();
      },

      registerEventHandler: (handler: typeof this.hear) => void (this.hear = handler),
      dispatchCommand: (object: object, name: string, values?: unknown[]) =>
        command(app, this.nodeOf(object)!, name, [...(values ?? [])]),
      setNativeProps: (object: object, props: Data) => app.views.animate(this.nodeOf(object)!, props),
      setIsJSResponder() {},
      // On a phone, this would move a screen reader's focus to the view.
      sendAccessibilityEvent() {},

      ...this.measuring,

      unstable_DefaultEventPriority: PRIORITY.usual,
      unstable_DiscreteEventPriority: PRIORITY.discrete,
      unstable_ContinuousEventPriority: PRIORITY.continuous,
      unstable_IdleEventPriority: PRIORITY.idle,
      unstable_getCurrentEventPriority: () => this.priority,
    };
  }
}
