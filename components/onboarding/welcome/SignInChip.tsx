/*
 * Shows a rounded button whose visible label changes on a timer, while its accessible name stays
 * the same and joins both texts. The current label is a boolean in state that also serves as the
 * key of the animated wrapper, so each swap mounts the wrapper anew.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { Appear } from '@/components/auth/Appear';
import { welcomeTexts } from '@/components/onboarding/welcome/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

const SWAP_MS = 3000;
const INK = fade('#ffffff', 0.92);

/** Opens the sign-in. Two labels take turns, and screen readers always read both. */
export function SignInChip({ onPress }: { onPress: () => void }) {
  const t = useTexts(welcomeTexts);
  const [asks, setAsks] = useState(true);
  useEffect(() => {
    // The effect runs once per mount, so it must flip the previous value. Reading the state
    // directly would see the first value for good and stop after one swap.
    const timer = setInterval(() => setAsks((before) => !before), SWAP_MS);
    return () => clearInterval(timer);
  }, []);
  return (
    <Pressable
      role="button"
      aria-label={`${t.alreadyUser} ${t.logIn}`}
      onPress={onPress}
      hitSlop={8}
      style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
    >
      <Appear key={String(asks)} style={styles.words}>
        <Icon name="sign-in" size={13} color={INK} />
        <AppText aria-hidden weight="bold" numberOfLines={1} style={styles.label}>
          {asks ? t.alreadyUser : t.logIn}
        </AppText>
      </Appear>
    </Pressable>
  );
}

/**
 * The radius is half the height of 38, which makes the ends round. The hit slop adds 8 on each
 * side, so the touch area is 54 high.
 */
const styles = StyleSheet.create({
  chip: {
    height: 38,
    paddingHorizontal: 9,
    borderRadius: 19,
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: fade('#ffffff', 0.28),
    backgroundColor: fade('#ffffff', 0.14),
  },
  pressed: { opacity: 0.75 },
  words: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  label: { fontSize: 12.5, color: INK },
});
