/*
 * Shows the terms of use with two consent boxes and reports the accepted document versions to the
 * parent. A hook loads the published documents once on mount, and the page falls back to the text
 * in the app while there is none. The accept button first leads to the boxes, then takes one of
 * two routes: a guest's versions go straight to the parent, while those of a signed-in user are
 * stored on the account first.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ConsentRow } from '@/components/legal/ConsentRow';
import { texts as legalTexts } from '@/components/legal/texts';
import { ScrollHint } from '@/components/onboarding/account/ScrollHint';
import { termsTexts } from '@/components/onboarding/account/texts';
import { useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import {
  acceptLegalVersions,
  fetchLegalDocs,
  fetchLegalVersions,
  type LegalDocRow,
  type LegalVersions,
  versionsOf,
} from '@/lib/auth/legal';
import { alert } from '@/lib/platform/dialog';

interface Props {
  /** Null for guests, whose consent is stored with the new account at the end. */
  userId: string | null;
  /** Called with the accepted versions, or with null if they could not be loaded. */
  onAccepted: (versions: LegalVersions | null) => void;
}

/** This close to the end of the text, in points, the hint to scroll disappears. */
const NEAR_END = 40;

export function StepTerms({ userId, onAccepted }: Props) {
  const t = useTexts(legalTexts);
  const { read } = useTexts(termsTexts);
  const look = useTokens();
  // The text and the versions come from the same loaded rows, so a guest accepts the versions that
  // belong to the displayed server text.
  const { text, versions: shown } = usePublishedTerms();
  const [terms, setTerms] = useState(false);
  const [privacy, setPrivacy] = useState(false);
  const { busy: saving, run } = useOneAtATime();
  // Only ever goes from false to true, so the scroll hint does not come back when the user scrolls
  // up again.
  const [endReached, setEndReached] = useState(false);
  const ready = terms && privacy;

  const page = useRef<ScrollView>(null);
  // The button can be pressed before both boxes are ticked. Such a press scrolls down to the boxes
  // and ends there, with nothing stored.
  const accept = async () => {
    // The boxes to tick are below the text, out of sight at first.
    if (!ready) return page.current?.scrollToEnd();
    if (!userId) return onAccepted(shown);
    const versions = await fetchLegalVersions();
    // The null check comes first, so nothing is stored without versions. A failed load and a
    // failed store both end in the alert, and the user stays on the page with the boxes still
    // ticked.
    const stored = versions !== null && (await acceptLegalVersions(userId, versions));
    if (stored) onAccepted(versions);
    else void alert(t.saveFailed, t.checkConnection);
  };

  return (
    <View style={styles.page}>
      <AppText style={[styles.intro, { color: look.sub }]}>{read}</AppText>
      <ScrollView
        ref={page}
        tabIndex={0}
        style={styles.page}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent: { layoutMeasurement, contentOffset, contentSize } }) => {
          // With a view 600 points high and content of 2000, the hint goes once the offset reaches
          // 1360, as 600 + 1360 equals 2000 - 40.
          if (layoutMeasurement.height + contentOffset.y >= contentSize.height - NEAR_END)
            setEndReached(true);
        }}
      >
        <View style={[styles.card, look.cardShadow, { backgroundColor: look.surface }]}>
          <AppText style={[styles.document, { color: look.text }]}>{text ?? t.document}</AppText>
        </View>
        <View style={[styles.consent, { backgroundColor: look.surface, borderColor: look.border }]}>
          <ConsentRow label={t.agreeToTerms} checked={terms} onChange={setTerms} />
          <View style={[styles.hairline, { backgroundColor: look.border }]} />
          <ConsentRow label={t.agreeToPrivacy} checked={privacy} onChange={setPrivacy} />
        </View>
      </ScrollView>
      <View style={[styles.bar, { borderColor: look.border }]}>
        <Button
          large
          kind={ready ? 'main' : 'outline'}
          color={ready ? undefined : look.sub}
          label={t.accept}
          busy={saving}
          onPress={() => void run(accept)}
        />
        <AppText size="caption" balanced style={[styles.thanks, { color: look.sub }]}>
          {t.thanks}
        </AppText>
      </View>
      {!endReached && <ScrollHint />}
    </View>
  );
}

/**
 * The terms that the server has published, and the versions of the documents. Without `text`, the page shows the
 * terms in the app.
 */
function usePublishedTerms(): { text: string | null; versions: LegalVersions | null } {
  const language = useLanguage();
  const [docs, setDocs] = useState<LegalDocRow[]>([]);
  useEffect(() => {
    let gone = false;
    void fetchLegalDocs().then((found) => {
      // A null answer leaves the list empty, which keeps the text in the app on screen. An answer
      // that arrives after the page was left is dropped.
      if (found && !gone) setDocs(found);
    });
    return () => {
      gone = true;
    };
  }, []);
  const terms = docs.find(({ doc_type }) => doc_type === 'terms');
  const text = terms && { zh: terms.content_zh, en: terms.content_en }[language];
  // An empty text in the chosen language becomes null here. The page replaces only null or
  // undefined, so an empty string would otherwise show a blank card.
  return { text: text || null, versions: versionsOf(docs) };
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  intro: { fontSize: 13.5, lineHeight: 20, paddingHorizontal: 24, paddingTop: 14, paddingBottom: 10 },
  content: { paddingHorizontal: 20, paddingBottom: 20, gap: 14 },
  card: { borderRadius: 14, padding: 16 },
  document: { fontSize: 13.5, lineHeight: 24 },
  consent: { borderRadius: 14, borderWidth: 1 },
  hairline: { height: StyleSheet.hairlineWidth },
  bar: {
    paddingHorizontal: 24,
    paddingTop: 12,
    paddingBottom: 8,
    gap: 8,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  thanks: { textAlign: 'center' },
});
