/*
 * Shows a dialog with two answers, keep or end, while the shared conversation session asks for it.
 * Visibility and the remaining time come from that session, and the answer goes back to it through
 * `resolveClosePrompt`, whose first argument is true for keeping. Only the tick for remembering
 * the answer is local.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { DialogCard } from '@/components/ui/DialogCard';
import { Icon } from '@/components/ui/Icon';
import { Space } from '@/constants/theme';
import { useRavoSession } from '@/hooks/useRavoSession';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** Asks whether to keep a conversation whose page was closed before its time was up. */
export function RavoCloseConfirmDialog() {
  // The question is mounted only while the prompt is visible, so the tick starts empty each time
  // it appears.
  return useRavoSession().closePromptVisible && <Question />;
}

function Question() {
  const t = useTexts();
  const colors = useColors();
  const { mmss, resolveClosePrompt } = useRavoSession();
  // Passed along with either button, so ending can be remembered just as keeping can. Ticking the
  // box alone stores nothing.
  const [remember, setRemember] = useState(false);
  return (
    <DialogCard
      visible
      asks
      // The back key keeps the conversation and does not store a choice for the next time.
      onClose={() => resolveClosePrompt(true)}
      title={t.ravoClosePromptTitle}
      actions={[
        { label: t.ravoClosePromptEnd, kind: 'danger', onPress: () => resolveClosePrompt(false, remember) },
        { label: t.ravoClosePromptKeep, kind: 'main', onPress: () => resolveClosePrompt(true, remember) },
      ]}
    >
      <AppText size="small" tone="muted" style={styles.body}>
        {t.ravoClosePromptBody(mmss)}
      </AppText>
      <Pressable
        role="checkbox"
        aria-checked={remember}
        onPress={() => setRemember(!remember)}
        style={styles.check}
      >
        <Icon
          name={remember ? 'check-square' : 'square-o'}
          size={20}
          color={remember ? colors.tint : colors.icon}
        />
        <AppText size="small">{t.ravoClosePromptDontAsk}</AppText>
      </Pressable>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  body: { textAlign: 'center', fontVariant: ['tabular-nums'] },
  check: { flexDirection: 'row', alignItems: 'center', gap: Space.s, minHeight: 44 },
});
