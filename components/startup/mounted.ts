import type { ComponentType, ReactNode } from 'react';

import { AuthGate } from '@/components/startup/AuthGate';
import { I18nGate } from '@/components/startup/I18nGate';
import { ActivityHeartbeat } from '@/components/startup/managers/ActivityHeartbeat';
import { DayTargets } from '@/components/startup/managers/DayTargets';
import { NotificationHandler } from '@/components/startup/managers/NotificationHandler';
import { NotificationSyncManager } from '@/components/startup/managers/NotificationSyncManager';
import { PromptCacheSyncer } from '@/components/startup/managers/PromptCacheSyncer';
import { QuickActionHandler } from '@/components/startup/managers/QuickActionHandler';
import { ReminderStartupScheduler } from '@/components/startup/managers/ReminderStartupScheduler';
import { RouterGate } from '@/components/startup/RouterGate';
import { AuthProvider } from '@/hooks/useAuth';
import { HealthKitProvider } from '@/hooks/useHealthKitContext';
import { RavoSessionProvider } from '@/hooks/useRavoSession';

/*
 * What the root layout mounts besides the screens and the overlays (overlays.tsx). The order of each list
 * matters.
 */

/** Providers, outermost first: each may use the ones before it. They render nothing of their own. */
export const providers: ComponentType<{ children: ReactNode }>[] = [
  AuthProvider,
  I18nGate,
  HealthKitProvider,
  RavoSessionProvider,
];

/** Gates, outermost first. They decide whether the managers, screens and overlays inside them are mounted. */
export const gates: ComponentType<{ children: ReactNode }>[] = [RouterGate, AuthGate];

/** Components that work in the background and render nothing. Their start-up tasks run in this order, too. */
export const managers: ComponentType[] = [
  QuickActionHandler,
  ActivityHeartbeat,
  NotificationHandler,
  NotificationSyncManager,
  ReminderStartupScheduler,
  PromptCacheSyncer,
  DayTargets,
];
