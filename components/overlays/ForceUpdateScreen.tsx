/*
 * Fills a `CoverPage` at the `update` level with an icon, a heading, a message, the two version
 * numbers and one button. It makes no decision itself: the caller compares the versions, supplies
 * the message and handles the press. The page goes away only when the caller stops rendering it.
 */
import { StyleSheet } from 'react-native';

import { CoverPage } from '@/components/overlays/CoverPage';
import { texts } from '@/components/overlays/texts';
import { UpdateBadgeIcon } from '@/components/overlays/UpdateBadgeIcon';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /**
   * Shown as it is, while the heading and the button label come from the app's own texts.
   */
  message: string;
  current: string;
  /**
   * Put into the `updateVersions` text by name, together with `current`, so the property names
   * have to match the placeholders in that text.
   */
  minVersion: string;
  onUpdate: () => void;
}

/** A page without a way to close it: the user has to install a newer version of the app. */
export function ForceUpdateScreen({ message, current, minVersion, onUpdate }: Props) {
  const t = useTexts(texts);
  const { tint } = useColors();
  return (
    <CoverPage level="update" label={t.updateRequired} centered>
      <UpdateBadgeIcon size={84} color={tint} />
      <AppText role="heading" size="headline" style={styles.title}>
        {t.updateRequired}
      </AppText>
      <AppText balanced size="body" style={styles.message}>
        {message}
      </AppText>
      <AppText size="small" tone="muted" style={styles.versions}>
        {fmt(t.updateVersions, { current, minVersion })}
      </AppText>
      <Button label={t.updateNow} onPress={onUpdate} style={styles.button} />
    </CoverPage>
  );
}

/**
 * Tabular figures give each digit the same width, which keeps the version numbers even.
 */
const styles = StyleSheet.create({
  title: { marginTop: Space.xl, textAlign: 'center' },
  message: { marginTop: Space.m, maxWidth: 340, textAlign: 'center' },
  versions: { marginTop: Space.l, fontVariant: ['tabular-nums'], textAlign: 'center' },
  button: { marginTop: 28, minWidth: 220, borderRadius: 24 },
});
