import type { ComponentType, ReactNode } from 'react';

import { TermsGate } from '@/components/legal/TermsGate';
import { MaintenanceOverlay } from '@/components/overlays/MaintenanceOverlay';
import { NetToastRenderer } from '@/components/overlays/NetToastRenderer';
import { PhotoAIConsentGate } from '@/components/overlays/PhotoAIConsentGate';
import { TTSFloatingStop } from '@/components/overlays/TTSFloatingStop';
import { UpdateGate } from '@/components/overlays/UpdateGate';
import { WelcomeBackModal } from '@/components/overlays/WelcomeBackModal';
import { WelcomeCelebrationGate } from '@/components/overlays/welcome/WelcomeCelebrationGate';
import { AuthGate } from '@/components/startup/AuthGate';
import { I18nGate } from '@/components/startup/I18nGate';
import { ActivityHeartbeat } from '@/components/startup/managers/ActivityHeartbeat';
import { NotificationHandler } from '@/components/startup/managers/NotificationHandler';
import { NotificationSyncManager } from '@/components/startup/managers/NotificationSyncManager';
import { PromptCacheSyncer } from '@/components/startup/managers/PromptCacheSyncer';
import { QuickActionHandler } from '@/components/startup/managers/QuickActionHandler';
import { ReminderStartupScheduler } from '@/components/startup/managers/ReminderStartupScheduler';
import { DialogHost } from '@/components/ui/DialogHost';
import { AuthProvider } from '@/hooks/useAuth';

/*
 * What the root layout mounts besides the screens. To add something, put it in the right list:
 * its place there is its order.
 */

/** Outermost first; each may use those above it. They draw nothing of their own. */
export const providers: ComponentType<{ children: ReactNode }>[] = [AuthProvider];

/** Decide whether the user sees the app at all, outermost first. Managers, screens and overlays live inside. */
export const gates: ComponentType<{ children: ReactNode }>[] = [I18nGate, AuthGate, TermsGate];

/** Draw nothing and work in the background. They start in this order, and so do the start-up tasks they queue. */
export const managers: ComponentType[] = [
  QuickActionHandler,
  ActivityHeartbeat,
  NotificationHandler,
  NotificationSyncManager,
  ReminderStartupScheduler,
  PromptCacheSyncer,
];

export interface OverlayProps {
  /** The start-up cover is gone: whatever greets the user may now open. */
  splashReady: boolean;
}

/**
 * Lie over the screens. Those that are not windows of their own (modals) are stacked by `zIndex`:
 * forced update 10000, maintenance 9999, toasts 9998, celebration 2000, top notices 1000.
 */
export const overlays: ComponentType<OverlayProps>[] = [
  WelcomeBackModal,
  WelcomeCelebrationGate,
  PhotoAIConsentGate,
  NetToastRenderer,
  MaintenanceOverlay,
  UpdateGate,
];

/** Are there before the gates open: the stop button of the speech (`zIndex` 998), the app's questions. */
export const globalOverlays: ComponentType[] = [TTSFloatingStop, DialogHost];
