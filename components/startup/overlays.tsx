import type { ComponentType } from 'react';

import { TermsGate } from '@/components/legal/TermsGate';
import { MaintenanceOverlay } from '@/components/overlays/MaintenanceOverlay';
import { NetToastRenderer } from '@/components/overlays/NetToastRenderer';
import { PhotoAIConsentGate } from '@/components/overlays/PhotoAIConsentGate';
import { TTSFloatingStop } from '@/components/overlays/TTSFloatingStop';
import { UpdateGate } from '@/components/overlays/UpdateGate';
import { WelcomeBackModal } from '@/components/overlays/WelcomeBackModal';
import { WelcomeCelebrationGate } from '@/components/overlays/welcome/WelcomeCelebrationGate';
import { AboveAllPlace } from '@/components/ui/AboveAll';
import { DialogHost } from '@/components/ui/DialogHost';
import { useTopLevel } from '@/hooks/useLayer';

/**
 * Lie over the screens, inside the gates. Their order here does not decide which is on top: sheets, dialogs and
 * full-screen pages are windows, which open by the levels in `hooks/useLayer.ts`. The topmost window also shows
 * toasts and the button that stops speech (`components/ui/AboveAll.tsx`).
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

/** Outside the gates. */
const globalOverlays: ComponentType[] = [TTSFloatingStop, DialogHost, AboveScreens];

/** Shows toasts and the button that stops speech over the screens while no window is open. */
function AboveScreens() {
  return useTopLevel() === null ? <AboveAllPlace /> : null;
}

export function Overlays() {
  return overlays.map((Overlay, order) => <Overlay key={order} />);
}

export function GlobalOverlays() {
  return globalOverlays.map((Overlay, order) => <Overlay key={order} />);
}
