import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ConsentRow } from '@/components/legal/ConsentRow';
import { ZuruvuzLogo } from '@/components/legal/ZuruvuzLogo';
import { texts } from '@/components/legal/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { noFocusFrame, Overlay } from '@/components/ui/Overlay';
import type { AppLocale } from '@/constants/i18n';
import { AppFonts, Fonts } from '@/constants/theme';
import { textsIn } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import { acceptLegalVersions } from '@/lib/auth/legal';
import { alert } from '@/lib/platform/dialog';
import { haptic } from '@/lib/platform/haptics';

const GRADIENT = ['#667eea', '#764ba2'] as const;
const ACCENT = GRADIENT[0];
/** In a lower window, as on a split screen, the greeting gives its place to what is to be ticked. */
const ROOMY_HEIGHT = 520;

interface Props {
  userId: string;
  /** The language of the documents, and so of the whole sheet. */
  locale: AppLocale;
  termsVersion: string;
  privacyVersion: string;
  /** After the consent was stored. */
  onAccepted: () => void;
  title?: string | null;
  content?: string | null;
  changeSummary?: string | null;
  /** "block" makes declining the way out of the app. */
  disagreeAction?: string | null;
  /** Without it the only way on is to agree. A sign-out may take a while. */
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
  const dark = useColorScheme() === 'dark';
  const { bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const [terms, setTerms] = useState(false);
  const [privacy, setPrivacy] = useState(false);
  const [answering, setAnswering] = useState<'yes' | 'no' | null>(null);
  const busy = answering !== null;
  const ready = terms && privacy;
  const roomy = height >= ROOMY_HEIGHT;
  const heading = title || t.title;
  const decline = disagreeAction === 'block' ? t.exit : t.later;

  const dim = useSharedValue(0);
  const below = useSharedValue(height);
  const dimStyle = useAnimatedStyle(() => ({ opacity: dim.get() }));
  const sheetStyle = useAnimatedStyle(() => ({ transform: [{ translateY: below.get() }] }));
  useEffect(() => {
    dim.set(withTiming(1, { duration: 220 }));
    below.set(withTiming(0, { duration: 340, easing: Easing.out(Easing.cubic) }));
  }, [dim, below]);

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

  return (
    <Overlay visible onClose={() => {}} label={heading}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.dim, dimStyle]} />
      <View style={styles.bottom}>
        <Animated.View style={[styles.sheet, sheetStyle]}>
          <LinearGradient colors={GRADIENT} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.header}>
            {roomy && <ZuruvuzLogo />}
            <View style={styles.greeting}>
              <AppText role="heading" style={styles.title}>
                {heading}
              </AppText>
              {roomy && <AppText style={styles.intro}>{t.intro}</AppText>}
            </View>
          </LinearGradient>

          <View style={[styles.body, { backgroundColor: dark ? '#111114' : '#ffffff' }]}>
            <ScrollView
              style={styles.scroll}
              contentContainerStyle={styles.page}
              showsVerticalScrollIndicator={false}
            >
              {changeSummary ? (
                <View style={styles.changes}>
                  <View style={styles.changesTitle}>
                    <Icon name="bullhorn" size={14} color={ACCENT} />
                    <AppText style={styles.changesHeading}>{t.changes}</AppText>
                  </View>
                  <AppText style={[styles.changesText, { color: colors.text }]}>{changeSummary}</AppText>
                </View>
              ) : null}
              <View
                style={[
                  styles.document,
                  { backgroundColor: colors.inputBackground, borderColor: colors.border },
                ]}
              >
                <AppText style={[styles.documentText, { color: colors.text }]}>
                  {content || t.document}
                </AppText>
              </View>
              <View style={[styles.consent, { borderColor: colors.border }]}>
                <ConsentRow label={t.agreeToTerms} checked={terms} onChange={setTerms} />
                <View style={[styles.hairline, { backgroundColor: colors.border }]} />
                <ConsentRow label={t.agreeToPrivacy} checked={privacy} onChange={setPrivacy} />
              </View>
            </ScrollView>

            <View style={[styles.footer, { marginBottom: bottom + 16 }]}>
              <Pressable
                role="button"
                aria-label={t.accept}
                aria-disabled={!ready || busy}
                aria-busy={answering === 'yes'}
                disabled={!ready || busy}
                onPress={accept}
                style={({ pressed }) => [styles.accept, pressed && styles.pressed]}
              >
                <LinearGradient
                  colors={ready ? GRADIENT : dark ? ['#3f3f46', '#3f3f46'] : ['#c4c7ce', '#c4c7ce']}
                  start={{ x: 0, y: 0 }}
                  end={{ x: 1, y: 0 }}
                  style={StyleSheet.absoluteFill}
                />
                {answering === 'yes' ? (
                  <ActivityIndicator size="small" color="#ffffff" />
                ) : (
                  <AppText style={styles.acceptLabel}>{t.accept}</AppText>
                )}
              </Pressable>
              {onDisagree && (
                <Pressable
                  role="button"
                  aria-label={decline}
                  aria-disabled={busy}
                  aria-busy={answering === 'no'}
                  disabled={busy}
                  onPress={disagree}
                  style={({ pressed }) => [styles.disagree, pressed && styles.pressed]}
                >
                  {answering === 'no' ? (
                    <ActivityIndicator size="small" color={colors.icon} />
                  ) : (
                    <AppText style={[styles.disagreeLabel, { color: colors.icon }]}>{decline}</AppText>
                  )}
                </Pressable>
              )}
              {roomy && (
                <AppText balanced style={[styles.thanks, { color: colors.placeholder }]}>
                  {t.thanks}
                </AppText>
              )}
            </View>
          </View>
        </Animated.View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  dim: { backgroundColor: 'rgba(0,0,0,0.55)' },
  bottom: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '94%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    overflow: 'hidden',
    backgroundColor: ACCENT,
  },
  body: { flexShrink: 1 },
  header: { gap: 16, paddingHorizontal: 24, paddingTop: 22, paddingBottom: 18 },
  greeting: { gap: 6 },
  title: { fontSize: 20, lineHeight: 26, fontFamily: AppFonts.bold, color: '#ffffff' },
  intro: { fontSize: 13, lineHeight: 19, color: 'rgba(255,255,255,0.85)' },
  scroll: { flexGrow: 0, flexShrink: 1, maxHeight: 360, ...noFocusFrame },
  page: { padding: 20, gap: 14 },
  changes: { padding: 14, gap: 6, borderRadius: 14, borderWidth: 1, borderColor: ACCENT },
  changesTitle: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  changesHeading: { fontSize: 14, fontFamily: AppFonts.bold, color: ACCENT },
  changesText: { fontSize: 13.5, lineHeight: 21 },
  document: { padding: 16, borderRadius: 14, borderWidth: StyleSheet.hairlineWidth },
  documentText: { fontFamily: Fonts.serif, fontSize: 13.5, lineHeight: 24 },
  consent: { borderRadius: 14, borderWidth: 1 },
  hairline: { height: StyleSheet.hairlineWidth },
  footer: { paddingHorizontal: 20, paddingTop: 14, gap: 6 },
  accept: {
    height: 54,
    borderRadius: 27,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  acceptLabel: { fontSize: 16, fontFamily: AppFonts.semiBold, color: '#ffffff' },
  disagree: { minHeight: 40, alignItems: 'center', justifyContent: 'center' },
  disagreeLabel: { fontSize: 14, fontFamily: AppFonts.medium },
  thanks: { fontSize: 11.5, lineHeight: 16, textAlign: 'center' },
  pressed: { opacity: 0.75 },
});
