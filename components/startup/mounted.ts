import type { ComponentType, ReactNode } from 'react';

import { AuthGate } from '@/components/startup/AuthGate';
import { I18nGate } from '@/components/startup/I18nGate';
import { ActivityHeartbeat } from '@/components/startup/managers/ActivityHeartbeat';
import { NotificationHandler } from '@/components/startup/managers/NotificationHandler';
import { NotificationSyncManager } from '@/components/startup/managers/NotificationSyncManager';
import { PromptCacheSyncer } from '@/components/startup/managers/PromptCacheSyncer';
import { QuickActionHandler } from '@/components/startup/managers/QuickActionHandler';
import { ReminderStartupScheduler } from '@/components/startup/managers/ReminderStartupScheduler';
import { AuthProvider } from '@/hooks/useAuth';

/*
 * What the root layout mounts besides the screens and what lies over them (overlays.tsx). To add
 * something, put it in the right list: its place there is its order.
 */

/** Outermost first; each may use those above it. They draw nothing of their own. */
export const providers: ComponentType<{ children: ReactNode }>[] = [AuthProvider, I18nGate];

/** Decide whether the user sees the app at all, outermost first. Managers, screens and overlays live inside. */
export const gates: ComponentType<{ children: ReactNode }>[] = [AuthGate];

/** Draw nothing and work in the background. They start in this order, and so do the start-up tasks they queue. */
export const managers: ComponentType[] = [
  QuickActionHandler,
  ActivityHeartbeat,
  NotificationHandler,
  NotificationSyncManager,
  ReminderStartupScheduler,
  PromptCacheSyncer,
];
