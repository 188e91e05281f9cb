/** What a link from outside (la/…) asks the app to do. */
export type LiveActivityAction = 'recognize' | 'ravo' | 'coffee' | 'water' | 'targets';

const ACTIONS: Record<string, LiveActivityAction> = {
  meal: 'recognize',
  ravo: 'ravo',
  coffee: 'coffee',
  water: 'water',
  targets: 'targets',
};

/** When the link itself has started the app, its action waits this long, until the app is ready. */
const PENDING_DELAY_MS = 300;

const handlers = new Set<(action: LiveActivityAction) => void>();
let pending: LiveActivityAction | null = null;

/**
 * Passes an action to the handlers. Without a handler, the newest action is kept for the first one. Unknown kinds are
 * dropped.
 */
export function dispatchLiveActivityAction(kind: string): void {
  if (!Object.hasOwn(ACTIONS, kind)) return;
  const action = ACTIONS[kind];
  if (handlers.size === 0) pending = action;
  else for (const handler of [...handlers]) handler(action);
}

export function subscribeLiveActivityActions(handler: (action: LiveActivityAction) => void): () => void {
  handlers.add(handler);
  const waiting = pending;
  pending = null;
  if (waiting) setTimeout(() => handler(waiting), PENDING_DELAY_MS);
  return () => void handlers.delete(handler);
}

/** Returns the route for an incoming link. If the link contains an action, the action is also dispatched. */
export function redirectSystemPath({ path }: { path: string; initial: boolean }): string {
  try {
    const kind = /(?:^|\/)la\/(coffee|meal|ravo|water|targets)\b/.exec(path)?.[1];
    if (!kind) return path;
    dispatchLiveActivityAction(kind);
    return kind === 'water' ? '/water' : '/';
  } catch {
    return path;
  }
}
