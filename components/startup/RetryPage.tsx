/*
 * Lays out a centred message with an icon, a retry button and, if the caller can go back, a second
 * button. It keeps no state: the caller decides what a retry does and reports its progress through
 * `retrying`.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { fade, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/**
 * `title` and `body` arrive in the user's language already; only the labels of the buttons are
 * looked up here.
 */
interface Props {
  icon: IconName;
  title: string;
  body: string;
  /**
   * Shown as the busy state of the retry button while an attempt is running.
   */
  retrying: boolean;
  onRetry: () => void;
  /** Absent when there is no page to return to. */
  onBack?: () => void;
}

/** Takes the place of a page that cannot be shown at present. */
export function RetryPage({ icon, title, body, retrying, onRetry, onBack }: Props) {
  const colors = useColors();
  const t = useTexts();
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <View style={[styles.badge, { backgroundColor: fade(colors.tint, 0.12) }]}>
        <Icon name={icon} size={40} color={colors.tint} />
      </View>
      <AppText role="heading" size="headline" balanced style={styles.title}>
        {title}
      </AppText>
      <AppText tone="muted" size="body" balanced style={styles.body}>
        {body}
      </AppText>
      <Button label={t.retry} busy={retrying} onPress={onRetry} style={styles.button} />
      {onBack && <Button kind="plain" label={t.back} onPress={onBack} style={styles.back} />}
    </View>
  );
}

/**
 * The badge is a circle because its radius of 44 is half of its side of 88.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  badge: { width: 88, height: 88, borderRadius: 44, alignItems: 'center', justifyContent: 'center' },
  title: { marginTop: 24, textAlign: 'center' },
  body: { marginTop: 8, marginBottom: 28, textAlign: 'center' },
  button: { minWidth: 150, borderRadius: 24 },
  back: { marginTop: Space.s },
});
