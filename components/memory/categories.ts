/*
 * The table behind both the chips of the input sheet and the groups of the memory screen.
 */
import type { IconName } from '@/components/ui/Icon';
import type { I18nTable } from '@/constants/i18n';
import type { MemoryCategory } from '@/lib/memory/extraction';

/**
 * Limits labels to keys of the translation table that start with this prefix, so a misspelled key
 * does not compile.
 */
type Label = keyof I18nTable & `aiMemoryCategory${string}`;

/** The categories in the order in which they are shown. */
export const CATEGORIES: readonly { key: MemoryCategory; icon: IconName; label: Label }[] = [
  { key: 'health_condition', icon: 'heartbeat', label: 'aiMemoryCategoryHealthCondition' },
  { key: 'dietary', icon: 'leaf', label: 'aiMemoryCategoryDietary' },
  { key: 'lifestyle', icon: 'sun-o', label: 'aiMemoryCategoryLifestyle' },
  { key: 'goal', icon: 'flag', label: 'aiMemoryCategoryGoal' },
  { key: 'general', icon: 'tag', label: 'aiMemoryCategoryGeneral' },
];
