/*
 * Carries out the imperative commands of scroll views and text fields. Commands for fields go to
 * `app.fields`, which keeps the focus and the typed text. Scrolling limits the offset to the
 * content, stores it in the layout and then tells JavaScript with a scroll event and an end event.
 */
import type { App } from '../app';
import { isScrollView } from './styles';
import { PRIORITY, type ShadowNode } from './tree';

/**
 * These are accepted silently; other unknown commands are reported as faults.
 */
const WITHOUT_EFFECT = new Set(['hotspotUpdate', 'setPressed', 'setNativeRefreshing', 'setNativeValue']);

/** Carries out a command that JavaScript sends to a view. */
export function command(app: App, node: ShadowNode, name: string, values: unknown[]): void {
  const { tag } = node;
  if (!app.tree.mounted.has(tag)) return;
  const commands: Record<string, () => void> = isScrollView(node.name)
    ? {
        scrollTo: () => scroll(app, node, Number(values[0]), Number(values[1])),
        // Infinity is cut down to the largest possible offset in `scroll`.
        scrollToEnd: () => scroll(app, node, 0, Infinity),
      }
    : {
        focus: () => app.fields.focus(tag),
        blur: () => app.fields.blur(tag),
        setTextAndSelection: () => app.fields.setText(node, Number(values[0]), values[1] as string | null),
      };
  if (commands[name]) commands[name]();
  else if (!WITHOUT_EFFECT.has(name)) app.fault('missing on this phone', `command ${name} of ${node.name}`);
}

export function scroll(app: App, node: ShadowNode, x: number, y: number): void {
  const box = app.layout.boxes.get(node.tag);
  if (!box) return;
  // The content is the first child that isn't a refresh control. Without one its size counts as 0,
  // so the offset stays 0.
  const { width = 0, height = 0 } = box.children.find((child) => !child.node.name.includes('Refresh')) ?? {};
  // With content 1000 high in a box of 600, a `y` of Infinity becomes 400. If the content is
  // shorter than the box, the outer limit is 0 rather than negative.
  const between = (value: number, most: number) => Math.min(Math.max(0, value), Math.max(0, most));
  const offset = { x: between(x, width - box.width), y: between(y, height - box.height) };
  app.layout.scrolled.set(node.tag, offset);
  // Positions on the screen include the scroll offset, so the cached boxes are out of date now.
  app.layout.forget();
  const event = {
    contentOffset: offset,
    contentSize: { width, height },
    layoutMeasurement: { width: box.width, height: box.height },
    contentInset: { top: 0, left: 0, right: 0, bottom: 0 },
    zoomScale: 1,
    velocity: { x: 0, y: 0 },
    // Without this, scrolling would take the touch away from the views in the list.
    responderIgnoreScroll: true,
  };
  app.views.send(node.tag, 'topScroll', event, PRIORITY.continuous);
  app.views.send(node.tag, 'topMomentumScrollEnd', event);
}
