/*
 * Draws the fasting page, whose groups of choices depend on the chosen sub-mode. It holds no
 * state: values come in as props, each choice calls a setter, and the new props decide which
 * groups are shown. The eating window is split off into its own component, which calculates the
 * end from the chosen start and protocol.
 */
import { StyleSheet } from 'react-native';

import { ProtocolIcon } from '@/components/onboarding/icons';
import { ACCENT } from '@/components/onboarding/kit';
import { ChoiceChip } from '@/components/onboarding/steps/ChoiceChip';
import { ChoiceRow } from '@/components/onboarding/steps/ChoiceRow';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { OptionCards } from '@/components/onboarding/steps/OptionCards';
import { ScrollPage } from '@/components/onboarding/steps/page';
import { fastingTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { ChoiceStrip } from '@/components/ui/ChoiceStrip';
import { fmt } from '@/constants/i18n';
import { IF_PROTOCOLS, TRF_PROTOCOLS } from '@/constants/onboarding/fasting';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { calcEatingEnd } from '@/lib/nutrition/goal-targets';
import type {
  Answers,
  ChosenProtocol,
  FastingExperience,
  FastingSubMode,
  KetoType,
} from '@/lib/onboarding/answers';
import { canChooseProtocol } from '@/lib/onboarding/choices';

/**
 * The picked fields keep their names from Answers. The experience is declared separately because
 * its prop name here is shorter than that of the answer, `fastingExperience`.
 */
export interface FastingProps extends Pick<
  Answers,
  'fastingSubMode' | 'fastingProtocol' | 'eatingStart' | 'ketoType'
> {
  setFastingSubMode: (mode: FastingSubMode) => void;
  setFastingProtocol: (protocol: ChosenProtocol) => void;
  setEatingStart: (time: string) => void;
  fastingExp: FastingExperience;
  setFastingExp: (experience: FastingExperience) => void;
  setKetoType: (type: KetoType) => void;
}

/**
 * Each key also serves as the key of its text and as the type of its icon, so a new mode needs
 * both.
 */
const SUB_MODES = ['if', 'keto', 'trf_keto'] as const;
/**
 * Compared as strings with the stored start, so the two-digit hour matters: "8:00" would mark no
 * chip as chosen.
 */
const STARTS = ['08:00', '09:00', '10:00', '11:00', '12:00', '13:00', '14:00', '15:00', '16:00'];
const KETO_TYPES = ['standard', 'cyclical'] as const;
const EXPERIENCES = ['first_time', 'some_exp', 'experienced'] as const;

/** The details of the cellular-repair goal: how the user fasts. */
export function FastingPlan(props: FastingProps) {
  const { fastingSubMode: subMode, fastingProtocol: protocol } = props;
  const t = useTexts(fastingTexts);
  const language = useLanguage();
  // The two lists are alternatives. Changing the mode swaps the list, but nothing here resets the
  // protocol, so the stored one may be missing from the list now shown.
  const protocols = subMode === 'trf_keto' ? TRF_PROTOCOLS : IF_PROTOCOLS;
  const protocolTitle = subMode === 'trf_keto' ? t.window : t.chooseProtocol;
  // `if` shows protocols and the eating window, `keto` shows only the keto type, and `trf_keto`
  // shows both groups. The experience is asked in every mode, because it stands outside the
  // conditions.
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      <OptionCards
        title={t.title}
        options={SUB_MODES.map((key) => ({
          key,
          label: t[key],
          icon: <ProtocolIcon type={key} color={ACCENT} size={26} />,
        }))}
        value={subMode}
        onChange={props.setFastingSubMode}
      />
      {(subMode === 'if' || subMode === 'trf_keto') && (
        <>
          <GroupTitle>{protocolTitle}</GroupTitle>
          <OptionCards
            title={protocolTitle}
            options={protocols.map(({ key, ...label }) => ({ key, label: label[language] }))}
            value={protocol}
            onChange={props.setFastingProtocol}
          />
          <EatingWindow {...props} />
        </>
      )}
      {(subMode === 'keto' || subMode === 'trf_keto') && (
        <>
          <GroupTitle>{t.ketoType}</GroupTitle>
          <ChoiceRow
            title={t.ketoType}
            options={KETO_TYPES.map((key) => ({ key, label: t[key] }))}
            value={props.ketoType}
            onChange={props.setKetoType}
          />
        </>
      )}
      <GroupTitle>{t.experience}</GroupTitle>
      <ChoiceRow
        title={t.experience}
        small
        options={EXPERIENCES.map((key) => ({ key, label: t[key] }))}
        value={props.fastingExp}
        onChange={props.setFastingExp}
      />
    </ScrollPage>
  );
}

/**
 * Lets the user choose when eating starts and states the resulting window. It gets all the props
 * because the sub-mode and the protocol decide whether that sentence appears.
 */
function EatingWindow(props: FastingProps) {
  const { fastingSubMode, fastingProtocol, eatingStart, setEatingStart } = props;
  const t = useTexts(fastingTexts);
  // The property names are the placeholders' values for the `eating` text. The end is worked out
  // on every render, even when the sentence below stays hidden.
  const window = { start: eatingStart, end: calcEatingEnd(eatingStart, fastingProtocol) };
  // The start can be chosen at any time, but the sentence needs a protocol that fits the sub-mode.
  // This keeps a protocol left over from another mode from being presented as the current window.
  // `quiet` turns off the chip's own haptic feedback.
  return (
    <>
      <GroupTitle>{t.start}</GroupTitle>
      <ChoiceStrip keys={STARTS} selected={eatingStart} label={t.start} margin={24}>
        {(start) => (
          <ChoiceChip
            role="radio"
            look="green"
            quiet
            label={start}
            chosen={start === eatingStart}
            onPress={() => setEatingStart(start)}
          />
        )}
      </ChoiceStrip>
      {canChooseProtocol(fastingSubMode, fastingProtocol) && (
        <AppText tone="accent" weight="bold" style={styles.window}>
          {fmt(t.eating, window)}
        </AppText>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  window: { marginTop: 12, fontSize: 14 },
});
