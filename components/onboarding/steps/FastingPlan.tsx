import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ProtocolIcon } from '@/components/onboarding/icons';
import { ACCENT, OptionCard } from '@/components/onboarding/kit';
import { ChoiceChip } from '@/components/onboarding/steps/ChoiceChip';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { ScrollPage, type StepProps, textsOf } from '@/components/onboarding/steps/page';
import { fastingTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { fmt } from '@/constants/i18n';
import { IF_PROTOCOLS, TRF_PROTOCOLS } from '@/constants/onboarding/fasting';
import { AppFonts, Colors } from '@/constants/theme';
import { calcEatingEnd } from '@/lib/nutrition/goal-targets';
import type {
  Answers,
  ChosenProtocol,
  FastingExperience,
  FastingSubMode,
  KetoType,
} from '@/lib/onboarding/answers';
import { canChooseProtocol } from '@/lib/onboarding/choices';
import { haptic } from '@/lib/platform/haptics';

export interface FastingProps
  extends StepProps, Pick<Answers, 'fastingSubMode' | 'fastingProtocol' | 'eatingStart' | 'ketoType'> {
  setFastingSubMode: (mode: FastingSubMode) => void;
  setFastingProtocol: (protocol: ChosenProtocol) => void;
  setEatingStart: (time: string) => void;
  fastingExp: FastingExperience;
  setFastingExp: (experience: FastingExperience) => void;
  setKetoType: (type: KetoType) => void;
}

const SUB_MODES = ['if', 'keto', 'trf_keto'] as const;
const STARTS = ['08:00', '09:00', '10:00', '11:00', '12:00', '13:00', '14:00', '15:00', '16:00'];
const KETO_TYPES = ['standard', 'cyclical'] as const;
const EXPERIENCES = ['first_time', 'some_exp', 'experienced'] as const;

/** The details of the goal to repair cells: how people fast. */
export function FastingPlan(props: FastingProps) {
  const { zh, isDark, fastingSubMode: subMode, fastingProtocol: protocol } = props;
  const t = textsOf(zh, fastingTexts);
  const hasWindow = subMode === 'if' || subMode === 'trf_keto';
  const card = (key: string, label: string, chosen: boolean, choose: () => void, icon?: ReactNode) => (
    <OptionCard
      key={key}
      {...{ isDark, label, icon }}
      selected={chosen}
      onPress={() => {
        haptic('selection');
        choose();
      }}
    />
  );
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      <View role="radiogroup" aria-label={t.title}>
        {SUB_MODES.map((key) =>
          card(
            key,
            t[key],
            key === subMode,
            () => props.setFastingSubMode(key),
            <ProtocolIcon type={key} color={ACCENT} size={26} />,
          ),
        )}
      </View>
      {hasWindow && (
        <Group isDark={isDark} title={subMode === 'if' ? t.chooseProtocol : t.window}>
          {(subMode === 'if' ? IF_PROTOCOLS : TRF_PROTOCOLS).map(({ key, ...label }) =>
            card(key, zh ? label.zh : label.en, key === protocol, () => props.setFastingProtocol(key)),
          )}
        </Group>
      )}
      {hasWindow && <EatingWindow {...props} />}
      {(subMode === 'keto' || subMode === 'trf_keto') && (
        <Buttons
          isDark={isDark}
          title={t.ketoType}
          options={KETO_TYPES.map((key) => ({ key, label: t[key] }))}
          value={props.ketoType}
          onChange={props.setKetoType}
        />
      )}
      <Buttons
        isDark={isDark}
        title={t.experience}
        small
        options={EXPERIENCES.map((key) => ({ key, label: t[key] }))}
        value={props.fastingExp}
        onChange={props.setFastingExp}
      />
    </ScrollPage>
  );
}

function EatingWindow(props: FastingProps) {
  const { zh, isDark, fastingSubMode, fastingProtocol, eatingStart, setEatingStart } = props;
  const t = textsOf(zh, fastingTexts);
  const window = { start: eatingStart, end: calcEatingEnd(eatingStart, fastingProtocol) };
  return (
    <>
      <Group isDark={isDark} title={t.start}>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.toEdges}
          contentContainerStyle={styles.starts}
        >
          {STARTS.map((start) => (
            <ChoiceChip
              key={start}
              role="radio"
              look="green"
              quiet
              isDark={isDark}
              label={start}
              chosen={start === eatingStart}
              onPress={() => setEatingStart(start)}
            />
          ))}
        </ScrollView>
      </Group>
      {canChooseProtocol(fastingSubMode, fastingProtocol) && (
        <AppText style={styles.window}>{fmt(t.eating, window)}</AppText>
      )}
    </>
  );
}

function Group({ isDark, title, children }: { isDark: boolean; title: string; children: ReactNode }) {
  return (
    <>
      <GroupTitle isDark={isDark}>{title}</GroupTitle>
      <View role="radiogroup" aria-label={title}>
        {children}
      </View>
    </>
  );
}

interface ButtonsProps<Key extends string> {
  isDark: boolean;
  title: string;
  options: { key: Key; label: string }[];
  value: Key;
  onChange: (key: Key) => void;
  small?: boolean;
}

/** Short choices side by side. */
function Buttons<Key extends string>(props: ButtonsProps<Key>) {
  const { isDark, title, options, value, onChange, small } = props;
  return (
    <Group isDark={isDark} title={title}>
      <View style={styles.buttons}>
        {options.map(({ key, label }) => (
          <ChoiceChip
            key={key}
            role="radio"
            look="green"
            wide
            small={small}
            isDark={isDark}
            label={label}
            chosen={key === value}
            onPress={() => onChange(key)}
          />
        ))}
      </View>
    </Group>
  );
}

const styles = StyleSheet.create({
  toEdges: { marginHorizontal: -24, marginVertical: -8 },
  starts: { gap: 8, paddingHorizontal: 24, paddingVertical: 8 },
  window: { marginTop: 12, fontSize: 14, fontFamily: AppFonts.bold, color: Colors.light.tint },
  buttons: { flexDirection: 'row', gap: 8 },
});
