import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DeletionMailed } from '@/components/auth/DeletionMailed';
import { deletionTexts } from '@/components/auth/deletion-texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { TextField } from '@/components/ui/TextField';
import { AppFonts } from '@/constants/theme';
import { useAuthContext, useUserLocale } from '@/hooks/useAuth';
import { useColors } from '@/hooks/useTheme';
import {
  isDeletionConfirmed,
  isUsableEmail,
  leaveDeletedAccount,
  requestDeletion,
} from '@/lib/auth/deletion-request';
import { alert } from '@/lib/platform/dialog';

/** Says what deleting the account means, has it confirmed by typing, and asks the server for it. */
export function DeleteAccountScreen() {
  const { user, refreshProfile } = useAuthContext();
  const locale = useUserLocale();
  const colors = useColors();
  const insets = useSafeAreaInsets();
  const router = useRouter();
  const [typed, setTyped] = useState('');
  const [error, setError] = useState('');
  const [submitting, setSubmitting] = useState(false);
  const [sent, setSent] = useState(false);

  const email = user?.email ?? '';
  const byMail = isUsableEmail(email);
  const texts = deletionTexts(locale, byMail);
  const goBack = () => (router.canGoBack() ? router.back() : router.replace('/'));

  const submit = async () => {
    if (!isDeletionConfirmed(typed, email, locale)) return setError(texts.mismatch);
    setError('');
    setSubmitting(true);
    const result = await requestDeletion(locale);
    if (result === 'deleted') {
      void alert(texts.deleted, texts.deletedBody);
      await leaveDeletedAccount();
    }
    setSubmitting(false);
    if (result === 'failed') void alert(texts.failed, texts.checkNetwork);
    if (result === 'mailed') {
      refreshProfile().catch(() => null);
      setSent(true);
    }
  };

  return (
    <View style={[styles.screen, { backgroundColor: colors.background, paddingTop: insets.top }]}>
      <View style={styles.header}>
        <IconButton icon="arrow-left" label={texts.back} color={colors.text} onPress={goBack} />
        <AppText role="heading" style={[styles.title, { color: colors.error }]}>
          {texts.title}
        </AppText>
      </View>
      {sent ? (
        <DeletionMailed email={email} texts={texts} onAgain={() => setSent(false)} onCancel={goBack} />
      ) : (
        <ScrollView
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentContainerStyle={[styles.page, { paddingBottom: insets.bottom + 24 }]}
        >
          <Icon name="exclamation-triangle" size={44} color={colors.error} style={styles.warning} />
          {texts.cards.map((card) => (
            <Card key={card.title} {...card} />
          ))}
          <TextField
            label={texts.label}
            hint={texts.hint}
            error={error}
            placeholder={byMail ? email : texts.word}
            keyboardType={byMail ? 'email-address' : 'default'}
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="off"
            value={typed}
            onChangeText={(text) => {
              setTyped(text);
              setError('');
            }}
            style={styles.confirm}
          />
          <Button
            kind="danger"
            label={texts.submit}
            busy={submitting}
            disabled={!submitting && typed.trim() === ''}
            onPress={() => void submit()}
          />
          <Button kind="plain" label={texts.cancel} onPress={goBack} />
        </ScrollView>
      )}
    </View>
  );
}

function Card({ icon, title, text }: { icon: IconName; title: string; text: string }) {
  const colors = useColors();
  return (
    <View style={[styles.card, { backgroundColor: colors.inputBackground, borderColor: colors.border }]}>
      <Icon name={icon} size={20} color={colors.error} style={styles.cardIcon} />
      <View style={styles.cardTexts}>
        <AppText style={[styles.label, { color: colors.text }]}>{title}</AppText>
        <AppText style={[styles.hint, { color: colors.placeholder }]}>{text}</AppText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 20, height: 56 },
  title: { flex: 1, fontSize: 18, fontFamily: AppFonts.bold },
  page: { paddingHorizontal: 20, gap: 12 },
  warning: { alignSelf: 'center', marginVertical: 12 },
  card: { flexDirection: 'row', gap: 14, borderWidth: 1, borderRadius: 14, padding: 16 },
  cardIcon: { width: 22, textAlign: 'center', marginTop: 1 },
  cardTexts: { flex: 1, gap: 4 },
  confirm: { marginVertical: 12 },
  label: { fontSize: 15, fontFamily: AppFonts.semiBold },
  hint: { fontSize: 13, lineHeight: 19 },
});
