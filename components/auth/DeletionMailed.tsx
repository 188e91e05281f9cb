/*
 * Shows where the confirmation mail went and offers two ways on. It holds no state and sends
 * nothing itself: the button for sending again only calls onAgain, and the user submits the form
 * anew from there. The button for keeping the account comes in as a child, so its progress and its
 * request stay with the parent.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/auth/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /**
   * Only displayed. The mail has already been requested when this page appears.
   */
  email: string;
  /** Returns to the form, which still holds the confirmation. */
  onAgain: () => void;
  /** The button that keeps the account. */
  children: ReactNode;
}

/** Tells the user that only the link in the mail deletes the account. */
export function DeletionMailed({ email, onAgain, children }: Props) {
  const { tint } = useColors();
  const t = useTexts(texts);
  return (
    <View style={styles.page}>
      <Icon name="envelope-o" size={52} color={tint} />
      <AppText role="heading" size="headline" balanced style={styles.text}>
        {t.mailSent}
      </AppText>
      <AppText size="body" tone="accent" weight="semiBold" style={styles.text}>
        {email}
      </AppText>
      <AppText size="body" balanced style={styles.text}>
        {t.mailSentDesc}
      </AppText>
      <AppText size="small" tone="muted">
        {t.linkExpiry}
      </AppText>
      <Button kind="outline" label={t.sendAgain} onPress={onAgain} style={styles.again} />
      {children}
    </View>
  );
}

/**
 * Growing to the free height is what lets the content sit in the middle; higher content makes the
 * page grow further.
 */
const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.m,
    paddingHorizontal: Space.l,
  },
  text: { textAlign: 'center' },
  again: { alignSelf: 'stretch', marginTop: Space.s },
});
