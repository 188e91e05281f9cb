import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { ConsentRow } from '@/components/legal/ConsentRow';
import { ZuruvuzLogo } from '@/components/legal/ZuruvuzLogo';
import { texts } from '@/components/legal/texts';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { DialogCard, type DialogAction } from '@/components/ui/DialogCard';
import { Icon } from '@/components/ui/Icon';
import { noFocusFrame } from '@/components/ui/Overlay';
import type { AppLocale } from '@/constants/i18n';
import { Colors, Fonts, Radius, Space } from '@/constants/theme';
import { textsIn } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { acceptLegalVersions } from '@/lib/auth/legal';
import { alert } from '@/lib/platform/dialog';
import { haptic } from '@/lib/platform/haptics';

/** The light theme's brand colours in both themes, since white texts are easier to read on them. */
const BRAND = [Colors.light.gradientStart, Colors.light.gradientEnd] as const;
/** A lower window shows no greeting, so that the consent is in view below the document. */
const ROOMY_HEIGHT = 720;
const DOCUMENT_HEIGHT = 150;

interface Props {
  userId: string;
  /** The language of the documents, and so of the whole dialog. */
  locale: AppLocale;
  termsVersion: string;
  privacyVersion: string;
  /** Called when the consent is stored. */
  onAccepted: () => void;
  title?: string | null;
  content?: string | null;
  changeSummary?: string | null;
  /** With "block" the user who declines leaves the app; otherwise they can answer later. */
  disagreeAction?: string | null;
  /** Without it users can only agree. It may take a while, as a sign-out does. */
  onDisagree?: () => void | Promise<void>;
}

/** Asks the user to agree to the terms and the privacy policy. Only an answer closes it. */
export function TermsModal({
  userId,
  locale,
  termsVersion,
  privacyVersion,
  onAccepted,
  title,
  content,
  changeSummary,
  disagreeAction = 'block',
  onDisagree,
}: Props) {
  const t = textsIn(locale, texts);
  const colors = useColors();
  const { height } = useWindowDimensions();
  const roomy = height >= ROOMY_HEIGHT;
  const [terms, setTerms] = useState(false);
  const [privacy, setPrivacy] = useState(false);
  const [answering, setAnswering] = useState<'yes' | 'no' | null>(null);

  const accept = async () => {
    setAnswering('yes');
    const stored = await acceptLegalVersions(userId, { terms: termsVersion, privacy: privacyVersion });
    setAnswering(null);
    if (stored) onAccepted();
    else void alert(t.saveFailed, t.checkConnection);
  };

  const disagree = async () => {
    haptic('selection');
    setAnswering('no');
    await onDisagree?.();
    setAnswering(null);
  };

  const agree: DialogAction = {
    label: t.accept,
    kind: 'main',
    onPress: accept,
    busy: answering === 'yes',
    disabled: !terms || !privacy || answering === 'no',
  };
  const decline: DialogAction = {
    label: disagreeAction === 'block' ? t.exit : t.later,
    kind: 'cancel',
    onPress: disagree,
    busy: answering === 'no',
    disabled: answering === 'yes',
  };

  return (
    <DialogCard
      visible
      asks
      onClose={() => {}}
      title={title || t.title}
      actions={onDisagree ? [decline, agree] : [agree]}
    >
      {roomy && (
        <BrandGradient diagonal colors={BRAND} style={styles.greeting}>
          <ZuruvuzLogo />
          <AppText tone="onAccent" size="small">
            {t.intro}
          </AppText>
        </BrandGradient>
      )}
      {changeSummary ? (
        <View style={[styles.changes, { borderColor: colors.tint }]}>
          <View style={styles.changesTitle}>
            <Icon name="bullhorn" size={14} color={colors.tint} />
            <AppText tone="accent" size="body" weight="bold">
              {t.changes}
            </AppText>
          </View>
          <AppText size="small">{changeSummary}</AppText>
        </View>
      ) : null}
      <ScrollView
        nestedScrollEnabled
        style={[
          styles.document,
          // In a low window a finger must find room beside the document to scroll the rest.
          { height: Math.min(DOCUMENT_HEIGHT, height / 4) },
          { backgroundColor: colors.inputBackground, borderColor: colors.border },
        ]}
        contentContainerStyle={styles.page}
      >
        <AppText style={styles.documentText}>{content || t.document}</AppText>
      </ScrollView>
      <View style={[styles.consent, { borderColor: colors.border }]}>
        <ConsentRow label={t.agreeToTerms} checked={terms} onChange={setTerms} />
        <View style={[styles.hairline, { backgroundColor: colors.border }]} />
        <ConsentRow label={t.agreeToPrivacy} checked={privacy} onChange={setPrivacy} />
      </View>
      {roomy && (
        <AppText tone="muted" size="caption" balanced style={styles.thanks}>
          {t.thanks}
        </AppText>
      )}
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  greeting: { alignSelf: 'stretch', gap: Space.m, padding: Space.l, borderRadius: Radius.control },
  changes: { alignSelf: 'stretch', padding: 14, gap: 6, borderRadius: Radius.control, borderWidth: 1 },
  changesTitle: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  document: {
    alignSelf: 'stretch',
    flexGrow: 0,
    borderRadius: Radius.control,
    borderWidth: StyleSheet.hairlineWidth,
    ...noFocusFrame,
  },
  page: { padding: Space.l },
  documentText: { fontFamily: Fonts.serif, fontSize: 13.5, lineHeight: 24 },
  consent: { alignSelf: 'stretch', borderRadius: Radius.control, borderWidth: 1 },
  hairline: { height: StyleSheet.hairlineWidth },
  thanks: { textAlign: 'center' },
});
