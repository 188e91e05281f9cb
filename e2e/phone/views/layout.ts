import type { Config, Node } from 'yoga-layout';

import type { App } from '../app';
import { SCREEN } from './screen';
import { setStyles } from './styles';
import { isText, measureText } from './text-size';
import type { Data, ShadowNode } from './tree';

/** The place and size of a view, in points. */
export interface Box {
  node: ShadowNode;
  parent: Box | null;
  children: Box[];
  /** Position within the parent. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** Position on the screen. */
  left: number;
  top: number;
  /** Whether this is a page that the navigator keeps below another one. */
  isCovered: boolean;
  isHidden: boolean;
}

/** The native view that opens a separate window, for a dialog or a sheet. */
export const WINDOW = 'RCTModalHostView';

const isPage = ({ name }: ShadowNode) => name === 'RNSScreen' || name === 'RNSModalScreen';

function isCoveredPage(node: ShadowNode, parent: Box | null): boolean {
  if (!isPage(node)) return false;
  if (node.props.activityState === 0) return true;
  if (parent?.node.name !== 'RNSScreenStack') return false;
  const pages = parent.node.children.filter(isPage);
  return pages
    .slice(pages.indexOf(node) + 1)
    .some(({ props }) => !/transparent/i.test(String(props.stackPresentation)));
}

/** Computes the places of all views with the layout engine that React Native uses itself. */
export class Layout {
  /** Properties that animations have set, by tag. */
  readonly animated = new Map<number, Data>();
  /** How far scroll views are scrolled, by tag. */
  readonly scrolled = new Map<number, { x: number; y: number }>();
  readonly #config: Config;
  #boxes: Map<number, Box> | null = null;

  constructor(private readonly app: App) {
    const { yoga } = app.phone;
    this.#config = yoga.Config.create();
    // React Native sets the same for its own views.
    this.#config.setErrata(yoga.ERRATA_ALL);
    this.#config.setPointScaleFactor(SCREEN.scale);
  }

  /** The boxes of all views by tag. Each view comes before its children. */
  get boxes(): Map<number, Box> {
    this.#boxes ??= this.#place();
    return this.#boxes;
  }

  forget(): void {
    this.#boxes = null;
  }

  propsOf({ tag, props }: ShadowNode): Data {
    const animated = this.animated.get(tag);
    return animated ? { ...props, ...animated } : props;
  }

  #place(): Map<number, Box> {
    const { phone, tree } = this.app;
    const { roots } = tree;
    const boxes = new Map<number, Box>();
    const window = phone.yoga.Node.create(this.#config);
    roots.forEach((root, i) => window.insertChild(this.#describe(root), i));
    window.calculateLayout(SCREEN.width, SCREEN.height, phone.yoga.DIRECTION_LTR);
    roots.forEach((root, i) => this.#read(root, window.getChild(i), null, boxes));
    window.freeRecursive();
    return boxes;
  }

  #describe(node: ShadowNode): Node {
    const { yoga } = this.app.phone;
    const described = yoga.Node.create(this.#config);
    setStyles(yoga, described, node.name, this.propsOf(node), (refused) =>
      this.app.fault('refused view property', `${node.name}.${refused}`),
    );
    if (isText(node)) described.setMeasureFunc(measureText(this.app, node));
    else node.children.forEach((child, i) => described.insertChild(this.#describe(child), i));
    return described;
  }

  #read(node: ShadowNode, described: Node, parent: Box | null, boxes: Map<number, Box>): void {
    const { left: x, top: y, width, height } = described.getComputedLayout();
    const props = this.propsOf(node);
    const isWindow = node.name === WINDOW;
    const scrolled = parent && this.scrolled.get(parent.node.tag);
    let left = isWindow ? 0 : x + (parent?.left ?? 0) - (scrolled?.x ?? 0);
    let top = isWindow ? 0 : y + (parent?.top ?? 0) - (scrolled?.y ?? 0);
    for (const step of Array.isArray(props.transform) ? (props.transform as Data[]) : []) {
      if (typeof step.translateX === 'number') left += step.translateX;
      if (typeof step.translateY === 'number') top += step.translateY;
    }
    const isCovered = isCoveredPage(node, parent);
    // A window stays visible even if the page that opened it is hidden.
    const isIn = !isWindow && parent?.isHidden;
    const isHidden = isIn || isCovered || props.display === 'none' || props.opacity === 0;
    const box = { node, parent, children: [], x, y, width, height, left, top, isCovered, isHidden };
    parent?.children.push(box);
    boxes.set(node.tag, box);
    if (!isText(node)) {
      node.children.forEach((child, i) => this.#read(child, described.getChild(i), box, boxes));
    }
  }
}
