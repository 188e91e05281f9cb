import { onPageEvent, pageHooks } from './page-hooks.web';
import type { QuickAction } from './quick-actions';

export const getLaunchQuickAction = (): string | null => pageHooks().quickAction ?? null;

export const onQuickAction = (listener: (id: string) => void): (() => void) =>
  onPageEvent('quick-action', listener);

/** A browser icon has no menu of ours; a test reads here what a phone would offer. */
export async function setQuickActions(actions: QuickAction[]): Promise<void> {
  pageHooks().quickActions = actions;
}
