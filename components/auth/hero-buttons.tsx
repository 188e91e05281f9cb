import type { ReactNode } from 'react';
import { Pressable, StyleSheet, type ViewStyle } from 'react-native';

import { ChevronGlyph, TranslateGlyph } from '@/components/auth/glyphs';
import { AppText } from '@/components/ui/AppText';
import { AppFonts } from '@/constants/theme';

/** The controls that float over the upper corners of the hero. */
function Floating({
  topInset,
  side,
  label,
  onPress,
  children,
}: {
  topInset: number;
  side: ViewStyle;
  label?: string;
  onPress: () => void;
  children: ReactNode;
}) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={onPress}
      hitSlop={8}
      style={({ pressed }) => [styles.button, { top: topInset + 8 }, side, pressed && styles.pressed]}
    >
      {children}
    </Pressable>
  );
}

export function LangToggle(props: { label: string; topInset: number; onPress: () => void }) {
  return (
    <Floating topInset={props.topInset} side={styles.right} onPress={props.onPress}>
      <TranslateGlyph color="#ffffff" />
      <AppText style={styles.label}>{props.label}</AppText>
    </Floating>
  );
}

export function BackButton(props: { label: string; topInset: number; onPress: () => void }) {
  return (
    <Floating topInset={props.topInset} side={styles.left} label={props.label} onPress={props.onPress}>
      <ChevronGlyph color="#ffffff" />
    </Floating>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    zIndex: 2,
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 18,
    backgroundColor: 'rgba(255,255,255,0.22)',
  },
  pressed: { opacity: 0.7 },
  right: { right: 16, paddingHorizontal: 12 },
  left: { left: 16, width: 36 },
  label: { fontSize: 13, fontFamily: AppFonts.semiBold, color: '#ffffff' },
});
