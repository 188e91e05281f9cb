import type { App } from './app';
import { find, isField, isWithin, topWindow, type Wanted } from './eyes';
import { scroll } from './views/commands';
import type { Box } from './views/layout';
import { isScrollView } from './views/styles';
import { PRIORITY } from './views/tree';

const EDGE = 4;

const middleOf = ({ left, top, width, height }: Box) => ({ x: left + width / 2, y: top + height / 2 });

const contains = (box: Box, x: number, y: number) =>
  x >= box.left && x < box.left + box.width && y >= box.top && y < box.top + box.height;

/** The view that a touch at this point hits. As in React Native, views that are drawn last are tried first. */
function viewAt(app: App, x: number, y: number): Box | null {
  const depthOf = ({ node }: Box) => Number(app.layout.propsOf(node).zIndex ?? 0);
  const lookIn = (boxes: Box[]): Box | null => {
    for (const box of [...boxes].sort((a, b) => depthOf(a) - depthOf(b)).reverse()) {
      const found = lookAt(box);
      if (found) return found;
    }
    return null;
  };
  const lookAt = (box: Box): Box | null => {
    const { pointerEvents, display, overflow } = app.layout.propsOf(box.node);
    if (box.isCovered || display === 'none' || pointerEvents === 'none') return null;
    const isHit = contains(box, x, y);
    if (!isHit && (overflow === 'hidden' || isScrollView(box.node.name))) return null;
    const inner = pointerEvents === 'box-only' ? null : lookIn(box.children);
    return inner ?? (isHit && pointerEvents !== 'box-none' ? box : null);
  };
  const window = topWindow(app);
  const roots = [...app.layout.boxes.values()].filter(({ parent }) => !parent);
  return window ? (lookIn(window.children) ?? window) : lookIn(roots);
}

/** Time to wait after scrolling. On a list that still moves, React Native uses a touch only to stop it. */
const SCROLLING_MS = 60;

export const wait = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/** Scrolls the view to where it can be touched. */
async function bringIntoView(app: App, box: Box): Promise<void> {
  for (let around = box.parent; around; around = around.parent) {
    if (!isScrollView(around.node.name)) continue;
    const bottom = Math.min(around.top + around.height, app.fields.freeHeight) - EDGE;
    const isThere =
      box.top >= around.top + EDGE &&
      box.top + box.height <= bottom &&
      box.left >= around.left &&
      box.left + box.width <= around.left + around.width;
    if (isThere) continue;
    const [from, to] = [middleOf(around), middleOf(box)];
    const { x, y } = app.layout.scrolled.get(around.node.tag) ?? { x: 0, y: 0 };
    const isSideways = around.node.name.includes('Horizontal');
    scroll(app, around.node, isSideways ? x + to.x - from.x : x, isSideways ? y : y + to.y - from.y);
    return wait(SCROLLING_MS);
  }
}

/** The control that a text or picture belongs to. */
function controlAround(box: Box): Box {
  for (let place: Box | null = box; place; place = place.parent) {
    const { accessible, focusable } = place.node.props;
    if (accessible || focusable || isField(place.node)) return place;
  }
  return box;
}

/** Scrolls to the first view with this name. Returns the view to touch, or why it can't be touched now. */
export async function reach(
  app: App,
  wanted: Wanted,
  role?: string,
): Promise<{ view: Box } | { problem: string }> {
  const look = () => find(app, wanted, role)[0] as Box | undefined;
  const distant = look();
  if (distant) await bringIntoView(app, distant);
  const box = look();
  if (!box) return { problem: 'is not there' };
  const { x, y } = middleOf(box);
  if (y >= app.fields.freeHeight) return { problem: 'is below the edge of the screen or the keyboard' };
  const view = viewAt(app, x, y);
  if (view && isWithin(view, controlAround(box))) return { view };
  return { problem: `is covered by ${view?.node.text.slice(0, 40) || view?.node.name}` };
}

const PRESS_MS = 40;

/** Puts a finger on a view and lifts it again. */
export async function touch(app: App, view: Box): Promise<void> {
  const { x, y } = middleOf(view);
  const { tag } = view.node;
  const place = { pageX: x, pageY: y, locationX: x - view.left, locationY: y - view.top };
  const begin = { identifier: 0, target: tag, timestamp: Date.now(), force: 1, ...place };
  const touches = { changedTouches: [begin], touches: [begin], targetTouches: [begin] };
  app.views.send(tag, 'topTouchStart', { ...begin, ...touches }, PRIORITY.discrete);
  await new Promise<void>((resolve) => app.later('a finger', PRESS_MS, resolve));
  // The time at which the finger is lifted, even if a busy app gets the event later.
  const end = { ...begin, timestamp: begin.timestamp + PRESS_MS };
  const lifted = { changedTouches: [end], touches: [], targetTouches: [] };
  app.views.send(tag, 'topTouchEnd', { ...end, ...lifted }, PRIORITY.discrete);
  if (isField(view.node)) app.fields.focus(tag);
}
