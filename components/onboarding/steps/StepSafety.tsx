/*
 * Decides whether the user may go on to fasting. If there is any concern, Stop replaces the whole
 * page and offers only the way back to the choice of the goal. Otherwise Confirmation lists the
 * warnings for the user's conditions, or a note that there are none, and asks for three consents.
 * The consents belong to the caller, and a tick just reports the opposite of the current value.
 * Both pages wrap their messages in Notice.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { CheckRow } from '@/components/onboarding/steps/CheckRow';
import { concernName } from '@/components/onboarding/steps/concerns';
import { safetyTexts } from '@/components/onboarding/steps/health-texts';
import { ScrollPage } from '@/components/onboarding/steps/page';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { fmt } from '@/constants/i18n';
import { SAFETY_NOTES_EN, SAFETY_NOTES_ZH } from '@/constants/onboarding/safety-notes';
import { AppFonts, BRAND, Radius, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import type { Concern } from '@/lib/nutrition/eating-less';
import { getHardStops, getSoftWarnings } from '@/lib/onboarding/choices';
import { haptic } from '@/lib/platform/haptics';

/**
 * The consents are needed even when the page ends up as a stop, because the caller does not know
 * beforehand which of the two is shown.
 */
interface Props {
  conditions: string[];
  /** Reasons why the user must not fast. By default these are only the ones among `conditions`. */
  concerns?: readonly Concern[];
  consent1: boolean;
  setConsent1: (given: boolean) => void;
  consent2: boolean;
  setConsent2: (given: boolean) => void;
  consent3: boolean;
  setConsent3: (given: boolean) => void;
  /** Returns to the choice of the goal. */
  onSwitchMode: () => void;
}

/** Warns about the risks of fasting with the user's conditions, or explains why they must not fast at all. */
export function StepSafety(props: Props) {
  // The default applies only if concerns is undefined. A list from the caller replaces the hard
  // stops found in conditions instead of adding to them, so it has to contain those as well; an
  // empty list leads to the confirmation.
  const { conditions, concerns = getHardStops(conditions), onSwitchMode } = props;
  return concerns.length > 0 ? <Stop {...{ concerns, onSwitchMode }} /> : <Confirmation {...props} />;
}

/**
 * Required takes the undefined away from concerns, so the default must be settled before this
 * point. Each concern gets a notice of its own and is used as its key, so the list must not hold
 * duplicates.
 */
function Stop({ concerns, onSwitchMode }: Required<Pick<Props, 'concerns' | 'onSwitchMode'>>) {
  const t = useTexts(safetyTexts);
  const language = useLanguage();
  return (
    <ScrollPage title={t.stopTitle} subtitle={t.stopSubtitle} titleColor={Status.bad}>
      {concerns.map((concern) => (
        <Notice key={concern} icon="times-circle" colors={{ icon: Status.bad, ground: '#fef2f2' }}>
          <AppText style={[styles.text, { color: '#dc2626' }]}>
            {fmt(t.stop, { condition: concernName(concern, language) })}
          </AppText>
        </Notice>
      ))}
      <Button large colors={[BRAND[0], BRAND[0]]} label={t.switchMode} onPress={onSwitchMode} />
    </ScrollPage>
  );
}

/**
 * Reached only without concerns. The rest object is named for the consents but also carries the
 * other props, which are not used here.
 */
function Confirmation({ conditions, ...consents }: Props) {
  const t = useTexts(safetyTexts);
  const c = useTokens();
  const dark = useColorScheme() === 'dark';
  // Both languages must have a note for each key that getSoftWarnings can return, since title and
  // body are read below without a check.
  const notes = { zh: SAFETY_NOTES_ZH, en: SAFETY_NOTES_EN }[useLanguage()];
  // These conditions only call for care. They add notices above the consents, and an empty result
  // brings the green notice instead.
  const warnings = getSoftWarnings(conditions);
  // Amber has a colour for titles, which green lacks, because the green notice consists of a
  // single text.
  const amber = dark
    ? { icon: '#f59e0b', ground: '#1c1917', title: '#f59e0b', text: '#fcd34d' }
    : { icon: '#f59e0b', ground: '#fffbeb', title: '#b45309', text: '#92400e' };
  const green = dark
    ? { icon: '#22c55e', ground: '#052e16', text: '#86efac' }
    : { icon: '#22c55e', ground: '#f0fdf4', text: '#166534' };
  // Builds one row from a label, its value and its setter, so that the three consents cannot
  // differ in behaviour. The setter receives the negated value from this render.
  const consent = (label: string, given: boolean, setGiven: (given: boolean) => void) => (
    <CheckRow
      label={label}
      checked={given}
      onPress={() => {
        haptic('selection');
        // Works in both directions, so a consent that was given can be withdrawn with a second
        // tap.
        setGiven(!given);
      }}
    />
  );
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      {warnings.map((key) => (
        <Notice key={key} icon="warning" colors={amber}>
          <AppText style={[styles.title, { color: amber.title }]}>⚠️ {notes[key].title}</AppText>
          <AppText style={[styles.text, { color: amber.text }]}>{notes[key].body}</AppText>
        </Notice>
      ))}
      {warnings.length === 0 && (
        <Notice icon="check-circle" colors={green}>
          <AppText style={[styles.text, { color: green.text }]}>{t.clear}</AppText>
        </Notice>
      )}
      <View style={[styles.consents, c.cardShadow, { backgroundColor: c.surface }]}>
        <AppText role="heading" aria-level={2} style={[styles.title, { color: c.text }]}>
          {t.consent}
        </AppText>
        {consent(t.consent1, consents.consent1, consents.setConsent1)}
        {consent(t.consent2, consents.consent2, consents.setConsent2)}
        {consent(t.consent3, consents.consent3, consents.setConsent3)}
      </View>
    </ScrollPage>
  );
}

/**
 * Names only the two colours that the frame itself needs. The palettes may carry more, such as
 * those for title and text, which the caller applies to the children.
 */
interface NoticeProps {
  icon: IconName;
  colors: { icon: string; ground: string };
  children: ReactNode;
}

/**
 * Sets the icon beside a column that takes the remaining width, so long texts wrap next to the
 * icon and not below it.
 */
const Notice = ({ icon, colors, children }: NoticeProps) => (
  <View style={[styles.notice, { backgroundColor: colors.ground }]}>
    <Icon name={icon} size={18} color={colors.icon} style={styles.icon} />
    <View style={styles.words}>{children}</View>
  </View>
);

/**
 * The fixed width of the icon keeps the texts of stacked notices aligned, whichever icon each one
 * shows.
 */
const styles = StyleSheet.create({
  notice: { flexDirection: 'row', gap: 12, marginBottom: 12, padding: 16, borderRadius: Radius.card },
  icon: { width: 20, marginTop: 1, textAlign: 'center' },
  words: { flex: 1, gap: 4 },
  title: { fontSize: 15, lineHeight: 21, fontFamily: AppFonts.bold },
  text: { fontSize: 14, lineHeight: 21 },
  consents: { marginTop: 8, padding: 16, borderRadius: Radius.setupCard },
});
