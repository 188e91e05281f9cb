import { onPageEvent, pageHooks } from './page-hooks.web';
import type { QuickAction } from './quick-actions';

export const getLaunchQuickAction = (): string | null => pageHooks().quickAction ?? null;

export const onQuickAction = (listener: (id: string) => void): (() => void) =>
  onPageEvent('quick-action', listener);

/** A page has no menu of quick actions. A test can read what the menu would show. */
export async function setQuickActions(actions: QuickAction[]): Promise<void> {
  pageHooks().quickActions = actions;
}
