/*
 * Collects the two kidney lab values, eGFR and ACR, and explains the resulting stage. Each field
 * holds its own text while the user types and passes a parsed number, or null, to the parent on
 * blur, on unmount or when the value is marked as unknown. The stage is drawn from the parent's
 * stored values, so it follows a commit and not each keystroke.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { kidneyTexts } from '@/components/onboarding/steps/health-texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { TextField } from '@/components/ui/TextField';
import { AppFonts, fade, Notices, Radius, Status } from '@/constants/theme';
import { useOnUnmount } from '@/hooks/useOnUnmount';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { getCKDAStage, getCKDGStage, type KidneyStage } from '@/lib/nutrition/kidneys';
import { typedAcr, typedEgfr } from '@/lib/onboarding/kidney-values';

interface Props {
  /** mL/min/1.73 m²; null when not known */
  egfr: number | null;
  /**
   * Receives null when the value is unknown or the typed text could not be read as one.
   */
  setEgfr: (egfr: number | null) => void;
  /** mg/g */
  acr: number | null;
  setAcr: (acr: number | null) => void;
}

/** Asks for two lab values and shows which stage of kidney disease they mean. */
export function CKDPanel({ egfr, setEgfr, acr, setAcr }: Props) {
  const t = useTexts(kidneyTexts);
  const c = useTokens();
  const warning = useColorScheme() === 'dark' ? '#fca5a5' : Notices.bad.text;
  // The stage needs an eGFR; an ACR alone shows none. With only an eGFR, the stage is shown
  // without its albumin part.
  return (
    <View style={[styles.panel, { backgroundColor: c.soft }]}>
      <View style={styles.disclaimer}>
        <Icon name="stethoscope" size={15} color={warning} />
        <AppText style={[styles.small, styles.words, { color: warning }]}>{t.disclaimer}</AppText>
      </View>
      <View>
        <AppText role="heading" style={[styles.title, { color: c.text }]}>
          {t.title}
        </AppText>
        <AppText style={[styles.small, { color: c.sub }]}>{t.subtitle}</AppText>
      </View>
      <LabValue
        label="eGFR (mL/min/1.73m²)"
        example={t.egfrExample}
        value={egfr}
        onValue={setEgfr}
        read={typedEgfr}
      />
      <LabValue label="ACR (mg/g)" example={t.acrExample} value={acr} onValue={setAcr} read={typedAcr} />
      {egfr ? <Stage egfr={egfr} acr={acr} /> : null}
    </View>
  );
}

interface LabProps {
  label: string;
  example: string;
  value: number | null;
  onValue: (value: number | null) => void;
  /**
   * Turns the typed text into a value, or into null if there is none to store. Each field brings
   * its own reader, so the two can follow different rules.
   */
  read: (text: string) => number | null;
}

/** Keeps the text as it was typed. The value is stored when the field loses the focus. */
function LabValue({ label, example, value, onValue, read }: LabProps) {
  const { unknown } = useTexts(kidneyTexts);
  const { sub } = useTokens();
  // The stored value only fills the field at first: 45 becomes "45" and null an empty field. Later
  // changes of `value` do not touch the text, so a commit never rewrites what the user typed.
  const [text, setText] = useState(value === null ? '' : String(value));
  // Reads the whole text again on each call, so committing the same text twice reports the same
  // value.
  const commit = () => onValue(read(text));
  // Covers a field that goes away while it still has the focus, for which no blur can be relied
  // on.
  useOnUnmount(commit);
  return (
    <View role="group" aria-label={label} style={styles.lab}>
      <AppText aria-hidden style={[styles.labName, { color: sub }]}>
        {label}
      </AppText>
      <View style={styles.entry}>
        <TextField
          compact
          aria-label={label}
          placeholder={example}
          inputMode="decimal"
          value={text}
          onChangeText={setText}
          onBlur={commit}
          style={styles.words}
          inputStyle={styles.number}
        />
        <Button
          kind="outline"
          small
          label={unknown}
          onPress={() => {
            // The text must be cleared along with the value. If it stayed, the next blur or
            // unmount would read it again and store the old number.
            setText('');
            // Reported at once, without waiting for a blur, so the stage disappears right away
            // when this is the eGFR.
            onValue(null);
          }}
          style={styles.unknown}
        />
      </View>
    </View>
  );
}

/**
 * Used for both the dot and the name of the stage. The Record type makes a missing stage a type
 * error.
 */
const COLORS: Record<KidneyStage, string> = {
  G1: Status.good,
  G2: Status.good,
  G3a: Status.attention,
  G3b: Status.over,
  G4: Status.bad,
  G5: Status.bad,
};

/** Shows the medical name of the stage, such as "CKD G3aA2", and what it means. */
function Stage({ egfr, acr }: { egfr: number; acr: number | null }) {
  const t = useTexts(kidneyTexts);
  const c = useTokens();
  const stage = getCKDGStage(egfr);
  // Without an ACR the suffix is empty, so the name reads "CKD G3a" instead of "CKD G3aA2".
  const albumin = acr ? getCKDAStage(acr) : '';
  const mild = stage === 'G1' || stage === 'G2';
  // Conditions that fail leave `false` in the list, which the filter removes before the parts are
  // joined. G1 with A3 keeps the stage text and the water note but not the protein note; G1
  // without an ACR keeps all three, as an empty suffix is not A3. G5 gets its own text and the
  // dialysis note, and G3a only its own text.
  const meaning = [
    t[stage],
    mild && t.water,
    mild && albumin !== 'A3' && t.protein,
    stage === 'G5' && t.dialysis,
  ].filter(Boolean);
  // The polite live region lets screen readers announce a changed stage without interrupting
  // speech.
  return (
    <View aria-live="polite" style={[styles.stage, { backgroundColor: c.soft }]}>
      <View style={[styles.dot, { backgroundColor: COLORS[stage] }]} />
      <View style={styles.words}>
        <AppText style={[styles.stageName, { color: COLORS[stage] }]}>{`CKD ${stage}${albumin}`}</AppText>
        <AppText style={[styles.small, { color: c.sub }]}>{meaning.join(' · ')}</AppText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 14, marginTop: 10, marginBottom: 6, padding: 14, borderRadius: Radius.card },
  disclaimer: {
    flexDirection: 'row',
    gap: 10,
    padding: 12,
    borderRadius: Radius.row,
    backgroundColor: fade(Status.bad, 0.08),
  },
  words: { flex: 1 },
  small: { fontSize: 12, lineHeight: 18 },
  title: { fontSize: 13, lineHeight: 19, fontFamily: AppFonts.bold },
  lab: { gap: 6 },
  labName: { fontSize: 12, letterSpacing: 0.5, textTransform: 'uppercase', fontFamily: AppFonts.bold },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { fontFamily: AppFonts.bold },
  unknown: { minHeight: 44 },
  stage: { flexDirection: 'row', gap: 10, padding: 12, borderRadius: Radius.row },
  dot: { width: 8, height: 8, marginTop: 6, borderRadius: 4 },
  stageName: { fontSize: 14, lineHeight: 20, fontFamily: AppFonts.bold },
});
