/*
 * Shows a sheet that slides up over a dimmed page and asks for consent to the terms and the
 * privacy policy. The user ticks two boxes, and accepting then stores the two versions for this
 * user before onAccepted tells the parent. Declining is left to the parent's onDisagree. The sheet
 * never hides itself: it stays until the parent stops rendering it, so a failed save leaves the
 * ticks in place for another try. One state value records which answer is under way and locks the
 * opposite button meanwhile.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ConsentRow } from '@/components/legal/ConsentRow';
import { ZuruvuzLogo } from '@/components/legal/ZuruvuzLogo';
import { texts } from '@/components/legal/texts';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Overlay } from '@/components/ui/Overlay';
import type { AppLocale } from '@/constants/i18n';
import { BRAND, Colors, Fonts, Radius, Space } from '@/constants/theme';
import { textsIn } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { acceptLegalVersions } from '@/lib/auth/legal';
import { alert } from '@/lib/platform/dialog';
import { haptic } from '@/lib/platform/haptics';

/**
 * The accept button takes a pair of gradient colours, so the same grey twice gives a flat fill.
 */
const GREY = [Colors.light.icon, Colors.light.icon] as const;
/** In a lower window, such as a split screen, the greeting is left out to make room for the consent. */
const ROOMY_HEIGHT = 520;

interface Props {
  userId: string;
  /** The language of the documents, and so of the whole sheet. */
  locale: AppLocale;
  /**
   * Both versions are stored as the ones the user agreed to, so they must belong to the text that
   * is shown.
   */
  termsVersion: string;
  privacyVersion: string;
  /** Called when the consent is stored. */
  onAccepted: () => void;
  /**
   * Heading from the parent. When it is null or empty, the built-in title is used.
   */
  title?: string | null;
  /**
   * Text of the document. When it is null or empty, the built-in text takes its place.
   */
  content?: string | null;
  /**
   * What is new since the last consent. Without it the highlighted box above the document is left
   * out.
   */
  changeSummary?: string | null;
  /** With "block", declining signs the user out. Otherwise they can answer later. */
  disagreeAction?: string | null;
  /** Called when the user declines. Without this function users can only agree. */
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
  const { bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const [terms, setTerms] = useState(false);
  const [privacy, setPrivacy] = useState(false);
  // The answer being processed. Its own button shows as busy and the other is disabled, so
  // agreeing and declining cannot overlap.
  const [answering, setAnswering] = useState<'yes' | 'no' | null>(null);
  // Both boxes are required. Until then the accept button is only grey and not disabled, because
  // pressing it leads the user to the boxes.
  const ready = terms && privacy;
  // Follows the window as it is resized or rotated. Below 520 the logo, the introduction and the
  // closing thanks disappear, while the heading, boxes and buttons stay.
  const roomy = height >= ROOMY_HEIGHT;
  // `||` also replaces an empty title, which `??` would let through. The heading doubles as the
  // label of the overlay.
  const heading = title || t.title;

  const dim = useSharedValue(0);
  // Starts a full window height down, so the sheet is out of view before it slides in. Later
  // changes of the height do not move it, since only the first value counts.
  const below = useSharedValue(height);
  const dimStyle = useAnimatedStyle(() => ({ opacity: dim.get() }));
  const sheetStyle = useAnimatedStyle(() => ({ transform: [{ translateY: below.get() }] }));
  // Shared values keep their identity, so this runs once on mounting. There is no matching exit:
  // the sheet vanishes as soon as the parent removes it.
  useEffect(() => {
    dim.set(withTiming(1, { duration: 220 }));
    below.set(withTiming(0, { duration: 340, easing: Easing.out(Easing.cubic) }));
  }, [dim, below]);

  const page = useRef<ScrollView>(null);
  // With a box still open, a press only scrolls down to the boxes and stores nothing.
  const accept = async () => {
    // The boxes to tick are below the text, out of sight at first.
    if (!ready) return page.current?.scrollToEnd();
    setAnswering('yes');
    // The result tells whether the consent was stored. Only then may onAccepted run, since the
    // parent closes the sheet on it.
    const stored = await acceptLegalVersions(userId, { terms: termsVersion, privacy: privacyVersion });
    // Comes before the result is handled, so that after a failure the button can be pressed again
    // while the alert is shown.
    setAnswering(null);
    if (stored) onAccepted();
    else void alert(t.saveFailed, t.checkConnection);
  };

  // What declining means is up to the parent, and `disagreeAction` only picks the label here. Its
  // default of "block" applies when the prop is left out. An explicit null is kept and gives the
  // label for answering later.
  const disagree = async () => {
    haptic('selection');
    setAnswering('no');
    // A sign-out takes time, and waiting for it keeps the button busy. A callback that returns
    // nothing ends the wait at once.
    await onDisagree?.();
    setAnswering(null);
  };

  return (
    <Overlay visible onClose={() => {}} label={heading}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.dim, dimStyle]} />
      <View style={styles.bottom}>
        <Animated.View style={[styles.sheet, sheetStyle]}>
          <BrandGradient diagonal colors={BRAND} style={styles.header}>
            {roomy && <ZuruvuzLogo />}
            <AppText role="heading" tone="onAccent" size="title">
              {heading}
            </AppText>
            {roomy && (
              <AppText tone="onAccent" size="small">
                {t.intro}
              </AppText>
            )}
          </BrandGradient>

          <View style={[styles.body, { backgroundColor: colors.background }]}>
            <ScrollView
              ref={page}
              style={styles.scroll}
              contentContainerStyle={styles.page}
              showsVerticalScrollIndicator={false}
            >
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
              <View
                style={[
                  styles.document,
                  { backgroundColor: colors.inputBackground, borderColor: colors.border },
                ]}
              >
                <AppText style={styles.documentText}>{content || t.document}</AppText>
              </View>
              <View style={[styles.consent, { borderColor: colors.border }]}>
                <ConsentRow label={t.agreeToTerms} checked={terms} onChange={setTerms} />
                <View style={[styles.hairline, { backgroundColor: colors.border }]} />
                <ConsentRow label={t.agreeToPrivacy} checked={privacy} onChange={setPrivacy} />
              </View>
            </ScrollView>

            <View style={[styles.footer, { marginBottom: bottom + Space.l }]}>
              <Button
                label={t.accept}
                colors={ready ? BRAND : GREY}
                disabled={answering === 'no'}
                busy={answering === 'yes'}
                onPress={accept}
                style={styles.accept}
              />
              {onDisagree && (
                <Button
                  small
                  kind="plain"
                  color={colors.icon}
                  label={disagreeAction === 'block' ? t.exit : t.later}
                  disabled={answering === 'yes'}
                  busy={answering === 'no'}
                  onPress={disagree}
                />
              )}
              {roomy && (
                <AppText tone="muted" size="caption" balanced style={styles.thanks}>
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

/**
 * The sheet takes at most 94% of the height. `body` and `scroll` may shrink, so when space is
 * short the text gives way and scrolls while the buttons stay in view. In a tall window the text
 * area still stops at 360. `overflow` clips the header to the round corners. The radius of
 * `accept` is half its height, 27 of 54, which makes its ends round, so change both together.
 */
const styles = StyleSheet.create({
  dim: { backgroundColor: 'rgba(0,0,0,0.55)' },
  bottom: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '94%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    overflow: 'hidden',
    backgroundColor: BRAND[0],
  },
  body: { flexShrink: 1 },
  header: { gap: Space.m, paddingHorizontal: Space.xl, paddingTop: 22, paddingBottom: 18 },
  scroll: { flexGrow: 0, flexShrink: 1, maxHeight: 360 },
  page: { padding: 20, gap: Space.m },
  changes: { padding: 14, gap: 6, borderRadius: Radius.control, borderWidth: 1 },
  changesTitle: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  document: { padding: Space.l, borderRadius: Radius.control, borderWidth: StyleSheet.hairlineWidth },
  documentText: { fontFamily: Fonts.serif, fontSize: 13.5, lineHeight: 24 },
  consent: { borderRadius: Radius.control, borderWidth: 1 },
  hairline: { height: StyleSheet.hairlineWidth },
  footer: { paddingHorizontal: 20, paddingTop: Space.m },
  accept: { height: 54, borderRadius: 27 },
  thanks: { textAlign: 'center' },
});
