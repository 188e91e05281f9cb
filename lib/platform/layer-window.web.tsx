import {
  type CSSProperties,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';

import { onBrowserBack } from './browser-back.web';
import type { LayerWindowProps } from './layer-window';

const FADE_MS = 200;

interface Place {
  frame: HTMLElement;
  /** The element that had the focus when the next window opened above this one. */
  focused?: HTMLElement;
}

/** The page and the windows above it, the topmost last. */
const places: Place[] = [];

/** Moves the focus to the topmost window and makes everything beneath it inert. */
function settle() {
  const top = places.at(-1);
  if (!top) return;
  top.frame.inert = false;
  if (!top.frame.contains(document.activeElement)) {
    top.focused?.focus({ preventScroll: true });
    if (!top.frame.contains(document.activeElement)) top.frame.focus();
  }
  // This comes last, because it changes the styles of the whole page, and moving the focus waits for changed styles.
  for (const { frame } of places) {
    frame.inert = frame !== top.frame;
    // Tests find the open dialog by its role and would otherwise find inert ones, too.
    if (frame.ariaModal) frame.role = frame.inert ? null : 'dialog';
  }
}

/** `opener` is the element that had the focus before. Returns a function that closes the window. */
function open(frame: HTMLElement, opener: Element | null): () => void {
  const page = document.getElementById('root');
  if (places.length === 0 && page) places.push({ frame: page });
  const beneath = places.at(-1);
  if (opener instanceof HTMLElement && beneath?.frame.contains(opener)) beneath.focused = opener;
  const place: Place = { frame };
  places.push(place);
  settle();
  return () => {
    places.splice(places.indexOf(place), 1);
    settle();
  };
}

/**
 * Replaces the modal of react-native-web. That one takes the focus away from the field in which the user is typing when
 * a window beneath it closes, and often loses the focus when it closes itself.
 */
export function LayerWindow({ onBack, label, fade, children }: LayerWindowProps) {
  const ref = useRef<HTMLDivElement>(null);
  // The focused element must be read before the content takes the focus.
  const [opener] = useState(() => document.activeElement);
  const back = useEffectEvent(() => onBack?.());

  useLayoutEffect(() => {
    const still = matchMedia('(prefers-reduced-motion: reduce)').matches;
    if (fade && !still) ref.current?.animate({ opacity: [0, 1] }, FADE_MS);
  }, [fade]);

  useEffect(() => {
    const frame = ref.current;
    if (!frame) return;
    const close = open(frame, opener);
    const onKeyUp = (event: KeyboardEvent) => {
      if (frame.inert) return;
      // The focus leaves the window after its last control, and when the focused control disappears.
      if (document.activeElement === document.body) frame.focus();
      if (event.key !== 'Escape') return;
      // Otherwise the window beneath would handle the same press.
      event.stopImmediatePropagation();
      back();
    };
    document.addEventListener('keyup', onKeyUp);
    const offBrowserBack = onBrowserBack(() => back());
    return () => {
      offBrowserBack();
      document.removeEventListener('keyup', onKeyUp);
      close();
    };
  }, [opener]);

  return createPortal(
    <div ref={ref} aria-modal aria-label={label} tabIndex={-1} style={style} onClick={keep} onKeyDown={keep}>
      {children}
    </div>,
    document.body,
  );
}

/** React would pass the event on to the button that opened the window. */
const keep = (event: SyntheticEvent) => event.stopPropagation();

const style: CSSProperties = {
  position: 'fixed',
  inset: 0,
  zIndex: 1,
  display: 'flex',
  flexDirection: 'column',
  outline: 'none',
};
