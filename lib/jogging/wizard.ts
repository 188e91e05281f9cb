import { kv } from '@/lib/kv';

const KEY = 'jogging_wizard_v1';

/** Whether the introduction was finished or skipped on this phone. */
export const isWizardDone = (): boolean => kv.get(KEY) === '1';
export const markWizardDone = (): boolean => kv.set(KEY, '1');
