import type { ComponentType } from 'react';

import { TermsGate } from '@/components/legal/TermsGate';
import { MaintenanceOverlay } from '@/components/overlays/MaintenanceOverlay';
import { NetToastRenderer } from '@/components/overlays/NetToastRenderer';
import { PhotoAIConsentGate } from '@/components/overlays/PhotoAIConsentGate';
import { TTSFloatingStop } from '@/components/overlays/TTSFloatingStop';
import { UpdateGate } from '@/components/overlays/UpdateGate';
import { WelcomeBackModal } from '@/components/overlays/WelcomeBackModal';
import { WelcomeCelebrationGate } from '@/components/overlays/welcome/WelcomeCelebrationGate';
import { DialogHost } from '@/components/ui/DialogHost';

/**
 * Lie over the screens, inside the gates. Modals are windows of their own; the others are stacked by `zIndex`:
 * forced update 10000, maintenance 9999, toasts 9998, celebration 2000, top notices 1000.
 */
const overlays: ComponentType[] = [
  WelcomeBackModal,
  WelcomeCelebrationGate,
  PhotoAIConsentGate,
  NetToastRenderer,
  MaintenanceOverlay,
  UpdateGate,
  TermsGate,
];

/** Outside the gates: the button that stops speech (`zIndex` 998) and the dialogs of `lib/platform/dialog`. */
const globalOverlays: ComponentType[] = [TTSFloatingStop, DialogHost];

export function Overlays() {
  return overlays.map((Overlay, order) => <Overlay key={order} />);
}

export function GlobalOverlays() {
  return globalOverlays.map((Overlay, order) => <Overlay key={order} />);
}
