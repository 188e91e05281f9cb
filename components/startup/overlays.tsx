import type { ComponentType } from 'react';

import { TermsGate } from '@/components/legal/TermsGate';
import { MaintenanceOverlay } from '@/components/overlays/MaintenanceOverlay';
import { NetToastRenderer } from '@/components/overlays/NetToastRenderer';
import { PhotoAIConsentGate } from '@/components/overlays/PhotoAIConsentGate';
import { TTSFloatingStop } from '@/components/overlays/TTSFloatingStop';
import { UpdateGate } from '@/components/overlays/UpdateGate';
import { WelcomeBackModal } from '@/components/overlays/WelcomeBackModal';
import { WelcomeCelebrationGate } from '@/components/overlays/welcome/WelcomeCelebrationGate';
import { RavoCloseConfirmDialog } from '@/components/ravo/RavoCloseConfirmDialog';
import { AboveAllPlace } from '@/components/ui/AboveAll';
import { DialogHost } from '@/components/ui/DialogHost';
import { useScreensOnTop } from '@/hooks/useLayer';

/** Overlays inside the gates. Which one is on top does not depend on their order (`hooks/useLayer.ts`). */
const overlays: ComponentType[] = [
  WelcomeBackModal,
  WelcomeCelebrationGate,
  RavoCloseConfirmDialog,
  PhotoAIConsentGate,
  NetToastRenderer,
  MaintenanceOverlay,
  UpdateGate,
  TermsGate,
];

/** Overlays outside the gates, so they are mounted before a user is known. */
const globalOverlays: ComponentType[] = [TTSFloatingStop, DialogHost, AboveScreens];

/** Shows toasts and the button that stops speech while no layer is open. An open layer shows them itself. */
function AboveScreens() {
  return useScreensOnTop() && <AboveAllPlace />;
}

export function Overlays() {
  return overlays.map((Overlay, order) => <Overlay key={order} />);
}

export function GlobalOverlays() {
  return globalOverlays.map((Overlay, order) => <Overlay key={order} />);
}
