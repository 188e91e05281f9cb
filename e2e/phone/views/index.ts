import type { App } from '../app';
import { INSETS, SCREEN } from './screen';
import { movesViews } from './styles';
import { PRIORITY, type Data, type ShadowNode } from './tree';

const TRANSITION_MS = 250;

/** What views do by themselves: they appear, report their size and send events. */
export class Views {
  /** When the screen last changed. */
  lastChange = 0;
  readonly #mounted = new Set<number>();
  readonly #sizes = new Map<number, string>();
  #isWaiting = false;

  constructor(private readonly app: App) {}

  /** Sends an event to React and to worklets. `type` begins with "top", as in React Native: topPress, topLayout. */
  send(tag: number, type: string, payload: Data = {}, priority = PRIORITY.usual): void {
    const { tree, worklets, main } = this.app;
    const family = tree.families.get(tag);
    if (!family) return;
    worklets.hear(tag, type.replace(/^top/, 'on'), payload);
    this.app.run(type, () => {
      tree.priority = priority;
      // A field that is unmounted while it has the focus still gets its blur event.
      const isThere = tree.mounted.has(tag) || type === 'topBlur';
      try {
        tree.hear?.(isThere ? family.instance : null, type, main.copy({ ...payload, target: tag }));
      } finally {
        tree.priority = PRIORITY.usual;
      }
    });
  }

  #sendLater(milliseconds: number, tag: number, type: string, payload?: Data): void {
    this.app.later(type, milliseconds, () => this.send(tag, type, payload));
  }

  /** Changes a view's properties without React. */
  animate(node: ShadowNode, changes: Data): void {
    const { layout } = this.app;
    this.app.checkProperties(node.name, changes);
    layout.animated.set(node.tag, { ...layout.animated.get(node.tag), ...changes });
    layout.forget();
    if (Object.keys(changes).some(movesViews)) this.mountSoon();
  }

  /** Mounts a changed tree after a moment, so that several changes are mounted together. */
  mountSoon(): void {
    this.lastChange = Date.now();
    if (this.#isWaiting) return;
    this.#isWaiting = true;
    this.app.later('mounting', 4, () => {
      this.#isWaiting = false;
      this.#mount();
    });
  }

  #mount(): void {
    const { layout, tree, fields } = this.app;
    const { mounted } = tree;
    for (const tag of this.#mounted) {
      if (mounted.has(tag)) continue;
      for (const known of [this.#mounted, this.#sizes, layout.animated, layout.scrolled]) {
        known.delete(tag);
      }
      fields.leave(tag);
    }
    for (const node of mounted.values()) {
      if (!this.#mounted.has(node.tag)) this.#begin(node);
      this.#mounted.add(node.tag);
    }
    for (const { node, x, y, width, height } of layout.boxes.values()) {
      const size = [x, y, width, height].join();
      if (this.#sizes.get(node.tag) === size) continue;
      this.#sizes.set(node.tag, size);
      if (node.props.onLayout) this.send(node.tag, 'topLayout', { layout: { x, y, width, height } });
      if (node.props.onTextLayout) {
        const line = { text: node.text, x: 0, y: 0, width, height, ascender: 10, descender: 3 };
        this.send(node.tag, 'topTextLayout', { lines: [line] });
      }
    }
  }

  /** Sends the first events of a new view. */
  #begin({ tag, name, props }: ShadowNode): void {
    if (name === 'RNCSafeAreaProvider') {
      const { width, height } = SCREEN;
      this.send(tag, 'topInsetsChange', { insets: INSETS, frame: { x: 0, y: 0, width, height } });
    }
    if (name === 'RNSScreen') {
      this.send(tag, 'topWillAppear');
      this.#sendLater(TRANSITION_MS, tag, 'topAppear');
    }
    if (name === 'RCTModalHostView') this.#sendLater(20, tag, 'topShow');
    if (name === 'AndroidTextInput' && props.autoFocus) this.app.fields.focus(tag);
    if (name.startsWith('ViewManagerAdapter_ExpoCamera')) {
      if (!this.app.permissions.isGranted('android.permission.CAMERA')) {
        this.app.fault('misuse of a native module', 'the camera was opened without permission');
      }
      this.#sendLater(0, tag, 'topCameraReady');
    }
  }
}
