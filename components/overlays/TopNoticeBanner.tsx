/*
 * Draws an amber card below the safe area, with a text, an optional icon and two buttons, and
 * announces it through `Live`. It keeps no state: both buttons only call their handlers, and the
 * card stays until its owner stops rendering it. The dark foreground colour is exported because
 * `UpdateBadgeIcon` uses it as its default, which makes that icon match the card.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppText } from '@/components/ui/AppText';
import { Live } from '@/components/ui/Live';
import { Reach } from '@/components/ui/Reach';
import { fade, FLOATING_SHADOW, Radius, Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

/** The dark foreground of the amber notices, in both themes. */
export const TOP_NOTICE_FG = '#7c2d12';

interface Props {
  text: string;
  /**
   * Without an icon the text is centred; beside one it keeps its normal alignment.
   */
  icon?: ReactNode;
  ctaLabel: string;
  onCta: () => void;
  closeLabel: string;
  /**
   * Reports the press and no more, so the owner has to remember that the notice was closed.
   */
  onClose: () => void;
}

/** A notice that floats at the top of the tabs. Its owner decides when it shows. */
export function TopNoticeBanner({ text, icon, ctaLabel, onCta, closeLabel, onClose }: Props) {
  // The 8 points are added to the inset: with an inset of 47 the card begins at 55.
  const { top } = useSafeAreaInsets();
  return (
    <Live style={[styles.place, { top: top + 8 }]}>
      <View style={styles.card}>
        <View style={styles.row}>
          {icon && <View style={styles.icon}>{icon}</View>}
          <AppText
            numberOfLines={2}
            balanced
            size="small"
            weight="semiBold"
            style={[styles.text, !icon && styles.centered]}
          >
            {text}
          </AppText>
        </View>
        <View style={styles.buttons}>
          <NoticeButton label={ctaLabel} onPress={onCta} filled />
          <NoticeButton label={closeLabel} onPress={onClose} />
        </View>
      </View>
    </Live>
  );
}

/**
 * Both buttons share one shape and one border. `filled` reverses the colours: the dark foreground
 * becomes the background, and the label changes to `onAccent` to stay readable on it.
 */
function NoticeButton({
  label,
  onPress,
  filled = false,
}: {
  /**
   * Also the name that a screen reader speaks, since no separate label is set.
   */
  label: string;
  onPress: () => void;
  filled?: boolean;
}) {
  const { onAccent } = useColors();
  return (
    <Pressable
      role="button"
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [styles.button, filled && styles.filled, pressed && styles.pressed]}
    >
      <Reach y={6} />
      <AppText size="small" weight="semiBold" style={{ color: filled ? onAccent : TOP_NOTICE_FG }}>
        {label}
      </AppText>
    </Pressable>
  );
}

/**
 * The order in the style arrays matters: `filled` replaces the faint background of `button`, and
 * `pressed` comes last and only lowers the opacity. In the row the text may shrink and the icon
 * may not, so a long text wraps to its two lines instead of squeezing the icon or leaving the
 * card.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: Space.m, right: Space.m, zIndex: 1000, elevation: 8 },
  card: {
    gap: 10,
    alignItems: 'center',
    paddingHorizontal: Space.l,
    paddingVertical: Space.m,
    borderRadius: Radius.card,
    backgroundColor: '#fbbf24',
    boxShadow: FLOATING_SHADOW,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, maxWidth: '100%' },
  icon: { flexShrink: 0 },
  text: { flexShrink: 1, color: TOP_NOTICE_FG },
  centered: { textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 10 },
  button: {
    minWidth: 84,
    alignItems: 'center',
    paddingHorizontal: Space.l,
    paddingVertical: 7,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: TOP_NOTICE_FG,
    backgroundColor: fade(TOP_NOTICE_FG, 0.08),
  },
  filled: { backgroundColor: TOP_NOTICE_FG },
  pressed: { opacity: 0.7 },
});
