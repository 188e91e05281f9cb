import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppText } from '@/components/ui/AppText';
import { AppFonts } from '@/constants/theme';

/** The dark foreground of the amber notices, in both themes. */
export const TOP_NOTICE_FG = '#7c2d12';

interface Props {
  text: string;
  icon?: ReactNode;
  ctaLabel: string;
  onCta: () => void;
  closeLabel: string;
  onClose: () => void;
}

/** A notice that floats at the top of the tabs. Its owner decides when it shows. */
export function TopNoticeBanner({ text, icon, ctaLabel, onCta, closeLabel, onClose }: Props) {
  const { top } = useSafeAreaInsets();
  return (
    <View role="status" aria-live="polite" style={[styles.card, { top: top + 8 }]}>
      <View style={styles.row}>
        {icon && <View style={styles.icon}>{icon}</View>}
        <AppText numberOfLines={2} balanced={!icon} style={[styles.text, !icon && styles.centered]}>
          {text}
        </AppText>
      </View>
      <View style={styles.buttons}>
        <NoticeButton label={ctaLabel} onPress={onCta} filled />
        <NoticeButton label={closeLabel} onPress={onClose} />
      </View>
    </View>
  );
}

function NoticeButton({
  label,
  onPress,
  filled = false,
}: {
  label: string;
  onPress: () => void;
  filled?: boolean;
}) {
  return (
    <Pressable
      role="button"
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [styles.button, filled && styles.filled, pressed && styles.pressed]}
    >
      <AppText style={[styles.label, filled && styles.filledLabel]}>{label}</AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    left: 12,
    right: 12,
    zIndex: 1000,
    elevation: 8,
    gap: 10,
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 16,
    backgroundColor: '#fbbf24',
    boxShadow: '0 4px 14px rgba(0,0,0,0.18)',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, maxWidth: '100%' },
  icon: { flexShrink: 0 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontFamily: AppFonts.semiBold, color: TOP_NOTICE_FG },
  centered: { textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 10 },
  button: {
    minWidth: 84,
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 7,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: TOP_NOTICE_FG,
    backgroundColor: `${TOP_NOTICE_FG}14`,
  },
  filled: { backgroundColor: TOP_NOTICE_FG },
  label: { fontSize: 13, fontFamily: AppFonts.semiBold, color: TOP_NOTICE_FG },
  filledLabel: { color: '#ffffff' },
  pressed: { opacity: 0.7 },
});
