import { onPageEvent, pageHooks } from './page-hooks.web';
import type { QuickAction } from './quick-actions';

export const getLaunchQuickAction = (): string | null => pageHooks().quickAction ?? null;

export const onQuickAction = (listener: (id: string) => void): (() => void) =>
  onPageEvent('quick-action', listener);

/** A page has no such menu. A test can read what it would show. */
export async function setQuickActions(actions: QuickAction[]): Promise<void> {
  pageHooks().quickActions = actions;
}
