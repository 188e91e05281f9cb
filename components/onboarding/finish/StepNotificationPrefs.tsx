/*
 * Lets the user choose which reminders to get and stores the choice when the page is finished.
 * Starting values are worked out from the stored settings and the two health flags, and the user's
 * own taps are laid over them. The combined result feeds the switches and, if settings are stored,
 * the displayed times. Nothing is written before the finish button is pressed, so leaving the page
 * earlier drops the taps.
 */
import { useState, useSyncExternalStore } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { PermSvgIcon } from '@/components/onboarding/finish/PermSvgIcon';
import { reminderTexts } from '@/components/onboarding/finish/texts';
import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Switch } from '@/components/ui/Switch';
import { fade, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import {
  firstChoices,
  type ReminderChoices,
  reminderSettingsFor,
  storeReminderChoices,
  timesText,
} from '@/lib/onboarding/reminder-choices';
import { loadReminderSettingsLocal, onReminderSettings } from '@/lib/reminders/settings';

/**
 * The second item is a key in reminderTexts, and as const keeps it exact enough for that lookup.
 * The key 'hunger' is also compared by name further down, where its figure is left out for a
 * person who must not eat less.
 */
const FIGURES = [
  ['−15%', 'focus'],
  ['+200', 'hunger'],
  ['3×', 'reach'],
] as const;

interface Props {
  /** Whether a doctor limits how much this person drinks. The page then offers no water reminders. */
  waterLimited: boolean;
  /**
   * Whether this person must not eat less. The page then does not explain hunger as thirst, and exercise reminders are
   * off at first.
   */
  needsFood: boolean;
  /** Whether the user has finished the set-up before. */
  again: boolean;
  /**
   * Called right after the choices are handed over for storing. No result of the storing is
   * awaited or checked here.
   */
  onComplete: () => void;
}

/** Lets the user switch off kinds of reminders. They start as soon as the phone allows notifications. */
export function StepNotificationPrefs({ waterLimited, needsFood, again, onComplete }: Props) {
  const t = useTexts(reminderTexts);
  const look = useTokens();
  // Follows the stored settings and renders again when they change. React compares the snapshots
  // by identity, so the load function must return the same object until something has changed; a
  // new object on each call would cause endless renders.
  const own = useSyncExternalStore(onReminderSettings, loadReminderSettingsLocal, loadReminderSettingsLocal);
  // Holds only the kinds that the user has tapped. The others stay absent, so they keep following
  // the starting values if the stored settings change while the page is open.
  const [switched, setSwitched] = useState<Partial<ReminderChoices>>({});
  // The subtitle depends on these values and not on the current choices, so it does not vanish
  // when the user switches something off. It shows only without stored settings and with every
  // kind on at first.
  const first = firstChoices(own, waterLimited, needsFood);
  // The order of the spreads matters, as the later one wins. If meals starts as true and switched
  // is { meals: false }, meals ends up false and the other kinds keep their first values.
  const choices = { ...first, ...switched };
  // Negates the combined value, not the one in switched. For an untouched kind the latter is
  // undefined, and its negation, true, would leave a switch that is already on unchanged at the
  // first tap.
  const toggle = (kind: keyof ReminderChoices) => setSwitched({ ...switched, [kind]: !choices[kind] });
  const finish = () => {
    // Passes the full set of choices, not just the tapped ones. Water is handled like the rest
    // here: when its card is hidden there is no switch to tap, so its value is the one from
    // firstChoices.
    storeReminderChoices(choices, own, again);
    onComplete();
  };
  // With stored settings, the times are computed from what those settings would become under the
  // current choices, so they can change with a tap. Without them, a fixed text is used. A new kind
  // therefore needs a text under its own name plus one ending in Times and, for the plain cards,
  // one ending in Why.
  const timesOf = (kind: keyof ReminderChoices) =>
    own ? timesText(reminderSettingsFor(choices, own), kind) : t[`${kind}Times`];
  // Shared by the water card and the three plain cards, so that they keep the same look.
  const card = [styles.card, look.cardShadow, { backgroundColor: look.surface }];
  return (
    <View style={styles.fill}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <View>
          <AppText role="heading" size="figure" style={{ color: look.text }}>
            {t.title}
          </AppText>
          {!own && Object.values(first).every(Boolean) && (
            <AppText size="body" style={{ color: look.sub }}>
              {t.subtitle}
            </AppText>
          )}
        </View>

        {!waterLimited && (
          <View style={card}>
            <View style={styles.row}>
              <View style={[styles.smallTile, { backgroundColor: fade(ACCENT, 0.125) }]}>
                <PermSvgIcon type="water" color={ACCENT} />
              </View>
              <View style={styles.fill}>
                <AppText size="label" weight="bold" style={{ color: look.text }}>
                  {t.water}
                </AppText>
                <View style={styles.recommended}>
                  <Icon name="star" size={10} color={ACCENT} />
                  <AppText weight="bold" style={[styles.recommendedText, { color: look.accentText }]}>
                    {t.recommended}
                  </AppText>
                </View>
              </View>
              <Switch label={t.water} color={ACCENT} value={choices.water} onToggle={() => toggle('water')} />
            </View>
            <View style={styles.figures}>
              {FIGURES.filter(([, caption]) => !(needsFood && caption === 'hunger')).map(
                ([figure, caption]) => (
                  <View key={caption} style={[styles.figure, { backgroundColor: fade(ACCENT, 0.06) }]}>
                    <AppText size="title" style={{ color: look.accentText }}>
                      {figure}
                    </AppText>
                    <AppText balanced style={[styles.caption, { color: look.sub }]}>
                      {t[caption]}
                    </AppText>
                  </View>
                ),
              )}
            </View>
            <AppText size="small" style={{ color: look.sub }}>
              {needsFood ? t.fluids : t.waterWhy}
            </AppText>
            <View style={[styles.times, styles.chip]}>
              <Icon name="clock-o" size={12} color={ACCENT} />
              <AppText size="caption" weight="medium" style={[styles.shrink, { color: look.accentText }]}>
                {timesOf('water')}
              </AppText>
            </View>
          </View>
        )}

        {(['meals', 'supplement', 'exercise'] as const).map((kind) => (
          <View key={kind} style={card}>
            <View style={styles.row}>
              <View style={[styles.tile, { backgroundColor: fade(ACCENT, 0.08) }]}>
                <PermSvgIcon type={kind} color={ACCENT} />
              </View>
              <View style={styles.fill}>
                <AppText balanced size="body" weight="bold" style={{ color: look.text }}>
                  {t[kind]}
                </AppText>
                <AppText size="small" style={{ color: look.sub }}>
                  {t[`${kind}Why`]}
                </AppText>
              </View>
              <Switch label={t[kind]} color={ACCENT} value={choices[kind]} onToggle={() => toggle(kind)} />
            </View>
            <View style={styles.times}>
              <Icon name="clock-o" size={11} color={look.sub} />
              <AppText size="caption" weight="medium" style={[styles.shrink, { color: look.sub }]}>
                {timesOf(kind)}
              </AppText>
            </View>
          </View>
        ))}
        <AppText size="caption" balanced style={[styles.later, { color: look.sub }]}>
          {t.later}
        </AppText>
      </ScrollView>
      <View style={styles.bar}>
        <Button large icon="check" label={t.finish} onPress={finish} />
      </View>
    </View>
  );
}

/**
 * The water card lays chip over times, which adds the tinted background and keeps the row only as
 * wide as its content. The text beside the clock may shrink, so long times wrap inside the card.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  content: { paddingHorizontal: 24, paddingTop: 20, paddingBottom: 16, gap: 12 },
  card: { gap: 12, padding: 16, borderRadius: Radius.setupCard },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  tile: {
    width: 48,
    height: 48,
    borderRadius: Radius.control,
    alignItems: 'center',
    justifyContent: 'center',
  },
  smallTile: {
    width: 38,
    height: 38,
    borderRadius: Radius.row,
    alignItems: 'center',
    justifyContent: 'center',
  },
  recommended: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  recommendedText: { fontSize: 11, lineHeight: 16 },
  figures: { flexDirection: 'row', gap: 8 },
  figure: {
    flex: 1,
    paddingVertical: 10,
    paddingHorizontal: 4,
    borderRadius: Radius.row,
    alignItems: 'center',
  },
  caption: { fontSize: 10, lineHeight: 14, textAlign: 'center' },
  times: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  chip: {
    alignSelf: 'flex-start',
    paddingVertical: 6,
    paddingHorizontal: 10,
    borderRadius: 10,
    backgroundColor: fade(ACCENT, 0.08),
  },
  later: { textAlign: 'center' },
  bar: { paddingHorizontal: 24, paddingVertical: 12 },
});
