/*
 * Sums up the plan that follows from the answers before the user goes on. Nothing is drawn until
 * calc exists; then Preview lets previewTargets split the targets into tailored and standard ones,
 * the latter folded away at first. Below them come the eating window, the daily deficit, a caution
 * for weight loss and the conditions and diets, each only if it applies. The page changes no
 * answers: its only state is whether the standard targets are unfolded and whether the sheet about
 * the method is open.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { LossCaution } from '@/components/onboarding/steps/Caution';
import { MethodSheet } from '@/components/onboarding/steps/MethodSheet';
import { ScrollPage } from '@/components/onboarding/steps/page';
import { TargetGrid } from '@/components/onboarding/steps/TargetGrid';
import { previewTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { fmt } from '@/constants/i18n';
import { DIETARY_OPTIONS } from '@/constants/onboarding/diets';
import { GOAL_MODE_CARDS } from '@/constants/onboarding/goal-modes';
import { HEALTH_CONDITION_OPTIONS } from '@/constants/onboarding/health-conditions';
import { AppFonts, fade, Radius } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import { calcEatingEnd, type GoalTargets } from '@/lib/nutrition/goal-targets';
import { type PlanAnswers, previewTargets, referenceTopics } from '@/lib/onboarding/preview';

/**
 * Extends the answers that the plan is computed from with values used only for display here, such
 * as the diets and the start of the eating window.
 */
interface Props extends PlanAnswers {
  /** Null while an answer is missing that every target needs */
  calc: GoalTargets | null;
  dietary: string[];
  /** HH:MM */
  eatingStart: string;
}

/** Shows the daily targets that follow from the answers. */
export const StepPreview = ({ calc, ...props }: Props) => calc && <Preview {...props} calc={calc} />;

/**
 * Kept apart from StepPreview so that calc is never null in here and the hooks run only when there
 * is something to show.
 */
function Preview(props: Props & { calc: GoalTargets }) {
  // The rest object keeps all the plan answers, because the next line reads fields from it without
  // removing them. It can therefore be passed on whole to previewTargets, referenceTopics and
  // LossCaution.
  const { calc, dietary, eatingStart, ...answers } = props;
  const { goalMode, conditions, fastingProtocol } = answers;
  const t = useTexts(previewTexts);
  const language = useLanguage();
  const c = useTokens();
  const [explaining, setExplaining] = useState(false);
  const [expanded, setExpanded] = useState(false);

  // Turns the null of an unreadable date into undefined, so previewTargets receives either a date
  // or no argument at all.
  const today = parseLocalDate(useToday()) ?? undefined;
  // Both lists are computed afresh on each render, so they cannot lag behind changed answers.
  const { tailored, standard } = previewTargets(answers, calc, today);
  const goal = GOAL_MODE_CARDS.find(({ key }) => key === goalMode);
  // Stays undefined if no card matches the goal mode, for instance while it is null.
  const goalName = goal && { zh: goal.zhTitle, en: goal.enTitle }[language];
  // An eating window needs a fasting protocol that does not start with keto and a start time that
  // is not empty. With a start of 12:00 the row reads 12:00, a dash and the end from
  // calcEatingEnd. Since this is a const, TypeScript also knows that fastingProtocol is not null
  // wherever it holds.
  const hasWindow = fastingProtocol !== null && !fastingProtocol.startsWith('keto') && eatingStart !== '';
  // A plain function that returns elements, not a component, so it can use the colours from this
  // render. It puts the length of the list into the text, so the number in the heading always
  // matches the cells, even while the standard ones are folded.
  const header = (text: string, count: number) => (
    <AppText style={[styles.header, { color: c.text }]}>{fmt(text, { count })}</AppText>
  );
  const note = (text: string) => <AppText style={[styles.note, { color: c.sub }]}>{text}</AppText>;

  return (
    <ScrollPage title={t.title}>
      <AppText style={[styles.mode, { color: c.accentText }]}>🎯 {goalName}</AppText>
      <Section>
        {header(t.tailored, tailored.length)}
        {note(t.tailoredNote)}
        <TargetGrid cells={tailored} />
        {standard.length > 0 && (
          <>
            <Pressable
              role="button"
              aria-expanded={expanded}
              onPress={() => setExpanded(!expanded)}
              style={[styles.toggle, { borderColor: c.border }]}
            >
              {header(t.standard, standard.length)}
              <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={13} color={c.sub} />
            </Pressable>
            {note(t.standardNote)}
            {expanded && <TargetGrid cells={standard} />}
          </>
        )}
        {hasWindow && (
          <Line label={t.eatingWindow} color={c.text}>
            {`${eatingStart} – ${calcEatingEnd(eatingStart, fastingProtocol)}`}
          </Line>
        )}
        {calc.dailyDeficit > 0 && (
          <Line label={t.dailyGap} color={c.accentText}>
            {`${calc.dailyDeficit} kcal`}
          </Line>
        )}
        {/* Shown again here, because the illnesses are asked for after the page with the target weight. */}
        {goalMode === 'flexible_loss' && <LossCaution {...answers} healthConditions={conditions} />}
      </Section>
      <Noted title={t.conditions} keys={conditions} options={HEALTH_CONDITION_OPTIONS} />
      <Noted title={t.diets} keys={dietary} options={DIETARY_OPTIONS} />
      <Pressable role="button" onPress={() => setExplaining(true)} style={styles.method}>
        <Icon name="info-circle" size={15} color={ACCENT} />
        <AppText style={[styles.methodText, { color: c.sub }]}>
          {t.method}
          <AppText weight="bold" style={{ color: c.accentText }}>
            {t.methodMore}
          </AppText>
        </AppText>
      </Pressable>
      <AppText balanced style={[styles.closing, { color: c.sub }]}>
        {t.closing}
      </AppText>
      <MethodSheet
        visible={explaining}
        topics={referenceTopics(answers)}
        onClose={() => setExplaining(false)}
      />
    </ScrollPage>
  );
}

/**
 * The card frame shared by the targets and the lists of conditions and diets, which keeps their
 * spacing and shadow alike.
 */
function Section({ children }: { children: ReactNode }) {
  const c = useTokens();
  return <View style={[styles.section, c.cardShadow, { backgroundColor: c.surface }]}>{children}</View>;
}

/**
 * The children must be a single string. That is why callers build the value in a template literal:
 * text mixed with an expression in JSX would arrive as an array and fail the type check.
 */
function Line(props: { label: string; color: string; children: string }) {
  const c = useTokens();
  return (
    <View style={[styles.line, { borderColor: c.border }]}>
      <AppText style={{ color: c.sub }}>{props.label}</AppText>
      <AppText weight="bold" style={{ color: props.color }}>
        {props.children}
      </AppText>
    </View>
  );
}

/**
 * The options are readonly and need only a key and the two names, so lists of different origin,
 * conditions as well as diets, fit without conversion.
 */
interface NotedProps {
  title: string;
  keys: string[];
  options: readonly { key: string; zh: string; en: string }[];
}

/** Shows the chosen answers with their names from `options`. */
function Noted({ title, keys, options }: NotedProps) {
  const c = useTokens();
  const language = useLanguage();
  // Without any answer the whole section is left out, title included.
  if (keys.length === 0) return null;
  // Looks up each key and drops those without an option, because flatMap flattens the empty array
  // to nothing. The chips follow the order of the keys, not that of the options: for b, x, a with
  // x unknown, b and a remain.
  const known = keys.flatMap((key) => options.find((option) => option.key === key) ?? []);
  return (
    <Section>
      <AppText style={[styles.header, { color: c.text }]}>{title}</AppText>
      <View style={styles.chips}>
        {known.map((option) => (
          <AppText key={option.key} style={[styles.chip, { color: c.text, backgroundColor: c.surfaceAlt }]}>
            {option[language]}
          </AppText>
        ))}
      </View>
    </Section>
  );
}

/**
 * The negative top margin of mode pulls the goal's pill up towards the page title. Like the chips,
 * it hides its overflow so that the background of the text gets round corners on iOS too.
 */
const styles = StyleSheet.create({
  mode: {
    alignSelf: 'flex-start',
    marginTop: -14,
    marginBottom: 16,
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderRadius: 16,
    overflow: 'hidden',
    fontSize: 14,
    fontFamily: AppFonts.bold,
    backgroundColor: fade(ACCENT, 0.1),
  },
  section: { marginBottom: 14, padding: 14, borderRadius: Radius.setupCard },
  header: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontFamily: AppFonts.bold },
  note: { marginTop: 2, marginBottom: 10, fontSize: 12, lineHeight: 17 },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    marginTop: 14,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  line: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginTop: 12,
    paddingTop: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 10 },
  chip: { paddingVertical: 5, paddingHorizontal: 11, borderRadius: 13, overflow: 'hidden', fontSize: 13 },
  method: {
    flexDirection: 'row',
    gap: 10,
    padding: 14,
    borderRadius: Radius.card,
    backgroundColor: fade(ACCENT, 0.08),
  },
  methodText: { flex: 1, fontSize: 12.5, lineHeight: 19 },
  closing: { marginTop: 16, fontSize: 12.5, lineHeight: 19, textAlign: 'center' },
});
