/*
 * Shows the permission step of the set-up as two pages of cards above one fixed button.
 * `usePermissionPages` holds the state: it supplies the current page, its cards, a status for each
 * permission and a phase. A press on the button calls `next`, which makes the hook ask for the
 * page's permissions one by one, and every answer comes back as a new `status` that recolours its
 * card. After the last page the hook calls `onComplete`, so nothing in the markup decides when the
 * step is over.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { LockGlyph } from '@/components/auth/glyphs';
import { PermSvgIcon } from '@/components/onboarding/finish/PermSvgIcon';
import { permissionTexts } from '@/components/onboarding/finish/texts';
import {
  type Permission,
  type PermissionStatus,
  usePermissionPages,
} from '@/components/onboarding/finish/usePermissionPages';
import { ACCENT, blendOpaque, PageTitle, tokens, useTokens } from '@/components/onboarding/kit';
import { useSlide } from '@/components/onboarding/useSlide';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { fade, Radius, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { openAndroidHealthSettings } from '@/lib/health/health-connect';

/** Explains which permissions the app needs, and then lets the system ask for them. */
export function StepPermissions({ onComplete }: { onComplete: () => void }) {
  const t = useTexts(permissionTexts);
  const look = useTokens();
  // `status` has entries for the permissions of both pages, while `cards` names just those of the
  // current one. That is why the list below looks each status up by its kind.
  const { page, cards, status, phase, next } = usePermissionPages(onComplete);
  // One boolean is enough because there are two pages. A third page would silently get the texts
  // of the second one.
  const first = page === 0;
  // Page 0 passes `null` until it leaves, because no page of this step came before it. Traced:
  // page 0 when ready gives (false, null), page 0 when leaving gives (true, 1), and page 1 when
  // ready gives (false, 1).
  const slide = useSlide(phase === 'leaving', first && phase !== 'leaving' ? null : 1);
  const title = first ? t.dataTitle : t.featuresTitle;
  // The `key` makes React mount a new view for the second page, so its list starts at the top and
  // keeps nothing of the first page's scroll position. The button bar lies outside that view and
  // therefore stays in place during the slide. It is busy while the system asks, and disabled
  // during the pause and the slide, so that a press cannot start another round then.
  return (
    <View style={styles.fill}>
      <Animated.View key={page} needsOffscreenAlphaCompositing style={[styles.fill, slide]}>
        <ScrollView tabIndex={0} showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
          <PageTitle title={title} subtitle={first ? t.dataSubtitle : t.featuresSubtitle} />
          {/* Hidden from screen readers, because this divider repeats the title. */}
          <View aria-hidden style={styles.section}>
            <View style={styles.dot} />
            <AppText weight="bold" style={[styles.sectionLabel, { color: look.sub }]}>
              {title}
            </AppText>
            <View style={[styles.rule, { backgroundColor: look.border }]} />
          </View>
          {cards.map((kind) => (
            <Card key={kind} kind={kind} status={status[kind]} />
          ))}
          <View style={[styles.privacy, { backgroundColor: fade(ACCENT, 0.06) }]}>
            <LockGlyph color={ACCENT} />
            <AppText size="caption" style={[styles.fill, { color: look.sub }]}>
              {t.privacy}
            </AppText>
          </View>
        </ScrollView>
      </Animated.View>
      <View style={styles.bar}>
        <Button
          large
          label={first ? t.next : t.continue}
          endIcon="arrow-right"
          busy={phase === 'asking'}
          disabled={phase === 'pausing' || phase === 'leaving'}
          onPress={() => void next()}
        />
      </View>
    </View>
  );
}

/** Dark enough for white text, in both themes. */
const INSTALL = [tokens(false).accentText, tokens(false).accentText] as const;

/** How strongly a result tints its card, in the light and in the dark theme. */
const TINTS = { granted: { light: 0.039, dark: 0.063 }, denied: { light: 0.05, dark: 0.08 } };

/**
 * Draws one permission with its result. "idle" and "missing" leave the card untinted and without a
 * result icon; "missing" adds the install button and a note instead. The button just opens the
 * settings: the new status arrives through the hook, which checks again when the app returns to
 * the foreground.
 */
function Card({ kind, status }: { kind: Permission; status: PermissionStatus }) {
  const t = useTexts(permissionTexts);
  const look = useTokens();
  // The fallback matters because the scheme is used as a key of `TINTS`, which has "light" and
  // "dark" only.
  const scheme = useColorScheme() ?? 'light';
  // TypeScript also narrows `status` through this constant, which is what allows `TINTS[status]`
  // and `t[status]` below. Neither table has an entry for "idle" or "missing".
  const tinted = status === 'granted' || status === 'denied';
  // A granted card is tinted with the accent, although its icon is drawn in `Status.good`. In the
  // light theme, 3.9% of #0ea5e9 over #FFFFFF gives #f6fbfe: red is 255 - 241 × 0.039, rounded to
  // 246.
  const color = status === 'denied' ? Status.bad : ACCENT;
  return (
    <View
      style={[
        styles.card,
        look.cardShadow,
        {
          backgroundColor: tinted ? blendOpaque(color, TINTS[status][scheme], look.surface) : look.surface,
        },
      ]}
    >
      <View style={[styles.tile, { backgroundColor: fade(ACCENT, 0.08) }]}>
        <PermSvgIcon type={kind} color={ACCENT} />
      </View>
      <View style={styles.fill}>
        <View style={styles.head}>
          <AppText size="body" weight="bold" style={[styles.fill, { color: look.text }]}>
            {t[kind]}
          </AppText>
          {status === 'missing' && (
            <Button
              small
              colors={INSTALL}
              label={t.install}
              onPress={() => void openAndroidHealthSettings()}
            />
          )}
        </View>
        <AppText size="small" style={{ color: look.sub }}>
          {t[`${kind}Use`]}
        </AppText>
        {status === 'missing' && (
          <AppText weight="medium" style={[styles.note, { color: look.accentText }]}>
            {t.healthMissing}
          </AppText>
        )}
      </View>
      {tinted && (
        <View role="img" aria-label={t[status]}>
          <Icon
            name={status === 'granted' ? 'check-circle' : 'times-circle'}
            size={20}
            color={status === 'granted' ? Status.good : Status.bad}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Colours that depend on the theme are missing here on purpose, because this sheet is created once
 * when the module loads. They are added inline from the palette. `fill` also goes on texts within
 * rows, where it makes them take the remaining width and wrap.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingHorizontal: 24, paddingTop: 24, paddingBottom: 16, gap: 12 },
  section: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: ACCENT },
  sectionLabel: { fontSize: 11, letterSpacing: 1, textTransform: 'uppercase' },
  rule: { flex: 1, height: StyleSheet.hairlineWidth },
  card: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 16, borderRadius: Radius.setupCard },
  tile: {
    width: 48,
    height: 48,
    borderRadius: Radius.control,
    alignItems: 'center',
    justifyContent: 'center',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  note: { marginTop: 8, fontSize: 12.5, lineHeight: 18 },
  privacy: { flexDirection: 'row', gap: 10, padding: 14, borderRadius: Radius.card },
  bar: { paddingHorizontal: 24, paddingVertical: 12 },
});
