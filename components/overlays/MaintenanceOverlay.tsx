/*
 * Reads the app's configuration and puts a page over everything while `maintenance_enabled` is
 * set. The outer component watches the flag and holds back the tour; the inner one draws the page
 * and is mounted only while the flag is on. The button asks for a fresh configuration but closes
 * nothing itself: the page disappears when `useAppConfig` delivers the flag switched off.
 */
import { StyleSheet } from 'react-native';

import { CoverPage } from '@/components/overlays/CoverPage';
import { texts } from '@/components/overlays/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { TwoWaveMark, useWaveSweep } from '@/components/ui/TwoWaveMark';
import { fade, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { refreshAppConfig, useAppConfig } from '@/lib/startup/app-config';

/** Covers the app while the operators have closed it. */
export function MaintenanceOverlay() {
  const config = useAppConfig();
  // Completes the names of the configuration fields below: with `en`, the title is read from
  // `maintenance_title_en`.
  const language = useLanguage();
  // Has to stand before the early return, because React needs the same hooks in each render. The
  // flag is passed as an argument for that reason, instead of making the call conditional.
  useTourBlocker('maintenance', config.maintenance_enabled);
  if (!config.maintenance_enabled) return null;
  return (
    <MaintenancePage
      title={config[`maintenance_title_${language}`]}
      body={config[`maintenance_body_${language}`]}
    />
  );
}

/**
 * A component of its own, so that its hooks, the wave among them, run only while the page is
 * shown. The title serves both as the heading and as the label of the overlay.
 */
function MaintenancePage({ title, body }: { title: string; body: string }) {
  const t = useTexts(texts);
  const { tint } = useColors();
  const sweep = useWaveSweep(4200, -0.1);
  return (
    <CoverPage level="maintenance" label={title} top={80}>
      <TwoWaveMark width={120} height={42} color={tint} lowerOpacity={0.65} dashOffsets={sweep} />
      <AppText role="heading" size="headline" style={styles.title}>
        {title}
      </AppText>
      <AppText balanced size="body" tone="muted" style={styles.body}>
        {body}
      </AppText>
      <Button
        kind="plain"
        icon="refresh"
        label={t.checkAgain}
        onPress={() => void refreshAppConfig()}
        style={[styles.button, { backgroundColor: fade(tint, 0.12) }]}
      />
    </CoverPage>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 28, textAlign: 'center' },
  body: { marginTop: Space.m, maxWidth: 340, textAlign: 'center' },
  button: { marginTop: 28, borderRadius: 24 },
});
