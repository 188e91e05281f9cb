/*
 * Holds the fixed facts about notification types: how each looks, which of them form groups, in
 * what order and under which name. The clinic's type has an icon and a colour but is kept out of
 * everything that concerns groups.
 */
import type { texts } from '@/components/notifications/texts';
import type { IconName } from '@/components/ui/Icon';
import { Colors } from '@/constants/theme';
import type { AppNotificationType } from '@/lib/notifications/inbox';

/**
 * The Record type makes the compiler demand an entry here for a newly added notification type.
 */
export const NOTIF_TYPE_META: Record<AppNotificationType, { icon: IconName; color: string }> = {
  meal: { icon: 'cutlery', color: '#f97316' },
  water: { icon: 'tint', color: '#0ea5e9' },
  supplement: { icon: 'medkit', color: '#22c55e' },
  exercise: { icon: 'heartbeat', color: '#ef4444' },
  evaluation: { icon: 'star', color: '#a855f7' },
  system: { icon: 'bell', color: Colors.light.tint },
  clinic: { icon: 'user-md', color: '#c084fc' },
};

/** The types that form groups. The clinic's messages are listed one by one above the groups. */
export type GroupType = Exclude<AppNotificationType, 'clinic'>;

/**
 * buildInboxList walks through this array, so it sets the order on the screen. The compiler does
 * not check that it is complete: the messages of a type left out here would not be listed.
 */
export const NOTIF_GROUP_ORDER: readonly GroupType[] = [
  'meal',
  'water',
  'supplement',
  'exercise',
  'evaluation',
  'system',
];

/**
 * The values are keys of `texts`, not the labels themselves. `satisfies` checks them while `as
 * const` keeps the exact keys for the lookup.
 */
export const NOTIF_GROUP_LABELS = {
  meal: 'meals',
  water: 'water',
  supplement: 'supplements',
  exercise: 'exercise',
  evaluation: 'aiReview',
  system: 'system',
} as const satisfies Record<GroupType, keyof typeof texts>;
