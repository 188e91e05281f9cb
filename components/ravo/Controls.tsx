/*
 * Lays out a row of controls near the bottom of its parent and wires them to the conversation
 * object `ravo` or to callbacks of the parent. The row keeps no state of its own: the cooldown,
 * the remaining time and the permission to send arrive through `ravo` and are handed down, and
 * presses go back up as calls to its functions. Typing and logging a meal bypass `ravo` and are
 * left to the parent.
 */
import type { User } from '@supabase/supabase-js';
import { Pressable, StyleSheet, View } from 'react-native';

import { RavoColors } from '@/components/ravo/look';
import { RavoTimer } from '@/components/ravo/RavoTimer';
import { texts } from '@/components/ravo/texts';
import { TranscriptMail } from '@/components/ravo/TranscriptMail';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { ForkKnifeIcon } from '@/components/ui/ForkKnifeIcon';
import { IconButton } from '@/components/ui/IconButton';
import { BRAND, Space } from '@/constants/theme';
import type { Ravo } from '@/hooks/useRavo';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  ravo: Ravo;
  /**
   * Null is allowed and goes on unchanged to the mail control, so the row itself renders without a
   * signed-in user.
   */
  user: User | null;
  /** Distance of the controls from the bottom of the screen, in points. */
  bottom: number;
  onType: () => void;
  onLogMeal: () => void;
}

/** The row below the conversation: typing, mailing the transcript, the remaining time and logging a meal. */
export function Controls({ ravo, user, bottom, onType, onLogMeal }: Props) {
  const t = useTexts(texts);
  return (
    <View style={[styles.controls, { bottom }]}>
      <IconButton
        icon="keyboard-o"
        label={t.type}
        color={RavoColors.text}
        style={styles.round}
        onPress={onType}
      />
      <TranscriptMail
        user={user}
        canSend={ravo.canSendTranscript}
        cooldown={ravo.transcriptCooldownLeft}
        onSend={ravo.sendTranscriptEmail}
      />
      <View style={styles.timer}>
        <RavoTimer
          timeLeft={ravo.sessionTimeLeft}
          isActive={ravo.sessionActive}
          isExpiringSoon={ravo.sessionExpiringSoon}
          onPress={ravo.renewSession}
          onTerminate={ravo.terminateSession}
        />
      </View>
      <Pressable role="button" onPress={onLogMeal} style={styles.meal}>
        <BrandGradient diagonal colors={BRAND} style={styles.mealBack} />
        <ForkKnifeIcon />
        <AppText size="small" weight="semiBold">
          {t.logMeal}
        </AppText>
      </Pressable>
    </View>
  );
}

/**
 * The row is positioned absolutely between `left` and `right`, so its width follows the parent,
 * while `bottom` is added at render. The timer's box takes the width that the buttons leave. A
 * radius of 22 is half of the height of 44 and gives fully round ends, and `zIndex: -1` keeps the
 * gradient behind the icon and the label.
 */
const styles = StyleSheet.create({
  controls: {
    position: 'absolute',
    left: Space.m,
    right: Space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
  },
  round: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: RavoColors.glassBorder,
    backgroundColor: RavoColors.glass,
  },
  timer: { flex: 1, alignItems: 'center' },
  meal: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    height: 44,
    paddingHorizontal: Space.m,
    borderRadius: 22,
  },
  mealBack: { ...StyleSheet.absoluteFill, borderRadius: 22, zIndex: -1 },
});
