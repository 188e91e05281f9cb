import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { DialogCard } from '@/components/ui/DialogCard';
import { Icon, type IconName } from '@/components/ui/Icon';
import { fade, Notices, Radius, Space } from '@/constants/theme';

interface Props {
  visible: boolean;
  /**
   * Called by the cancel button or the only button, by a press beside the card and by the back key. The parent then
   * hides the dialog.
   */
  onClose: () => void;
  title: string;
  /** A short line above the title that says what kind of text this is. */
  eyebrow?: string;
  body: string;
  /** A smaller note under the body. */
  sub?: string;
  warn?: string;
  ctaLabel?: string;
  icon?: IconName;
  /** Adds a second button, which calls this. */
  onConfirm?: () => void;
  confirmLabel?: string;
  cancelLabel?: string;
}

/** The app's one dialog for explanations and confirmations. */
export function InfoModal({
  visible,
  onClose,
  title,
  eyebrow,
  body,
  sub,
  warn,
  ctaLabel = 'OK',
  icon = 'info',
  onConfirm,
  confirmLabel = 'OK',
  cancelLabel = ctaLabel,
}: Props) {
  return (
    <DialogCard
      visible={visible}
      onClose={onClose}
      title={title}
      eyebrow={eyebrow}
      icon={icon}
      actions={
        onConfirm
          ? [
              { label: cancelLabel, kind: 'cancel', onPress: onClose },
              { label: confirmLabel, kind: 'main', onPress: onConfirm },
            ]
          : [{ label: ctaLabel, kind: 'main', onPress: onClose }]
      }
    >
      <AppText size="body" style={styles.text}>
        {body}
      </AppText>
      {sub && (
        <AppText size="small" tone="muted" italic style={styles.text}>
          {sub}
        </AppText>
      )}
      {warn && (
        <View style={styles.warn}>
          <Icon name="exclamation-triangle" size={14} color={WARNING.text} style={styles.warnIcon} />
          <AppText size="small" style={styles.warnText}>
            {warn}
          </AppText>
        </View>
      )}
    </DialogCard>
  );
}

const WARNING = Notices.attention;

const styles = StyleSheet.create({
  text: { alignSelf: 'stretch' },
  warn: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    gap: Space.s,
    padding: Space.m,
    borderRadius: Radius.row,
    borderWidth: 1,
    borderColor: fade(WARNING.text, 0.3),
    backgroundColor: WARNING.background,
  },
  warnIcon: { marginTop: 3 },
  warnText: { flex: 1, color: WARNING.text },
});
