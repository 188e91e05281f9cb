/*
 * Lays out the three numbers of the day's balance as tappable columns with a minus and an equals
 * sign between them. `Equation` does no arithmetic: it takes `deficit` as given and passes taps on
 * through `onToggle`, while the parent keeps track of the open panel. `Column` turns each value
 * into text once and hands that text to both the button's label and the figure.
 */
import { StyleSheet, View } from 'react-native';

import { Figure, type FigureProps } from '@/components/home/deficit/Figure';
import type { Panel } from '@/components/home/deficit/usePanels';
import { AppText } from '@/components/ui/AppText';
import { BURNED, EATEN, type Tone } from '@/components/ui/balance-tones';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { lazyView } from '@/components/ui/lazyView';
import { RowButton } from '@/components/ui/RowButton';
import { Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { signed } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

const LivingFigure = lazyView<FigureProps>(
  async () => (await import('@/components/home/deficit/later')).LivingFigure,
  Figure,
);

interface Props {
  /** kcal */
  burned: number;
  eaten: number;
  deficit: number;
  /**
   * Colours the result only; the other two columns have fixed tones.
   */
  tone: Tone;
  open: Panel | null;
  onToggle: (panel: Panel) => void;
}

/** Burned − eaten = deficit. A tap on a number opens the panel that explains it. */
export function Equation({ burned, eaten, deficit, tone, open, onToggle }: Props) {
  const t = useTexts();
  // Ties a column to its panel: the name that decides `expanded` is also the one reported on a
  // tap, so the arrow and the panel cannot disagree.
  const column = (panel: Panel) => ({ expanded: open === panel, onPress: () => onToggle(panel) });
  return (
    <View style={styles.row}>
      <Column label={t.todayBurn} value={burned} tone={BURNED} {...column('burned')} />
      <Sign>−</Sign>
      <Column label={t.todayIntake} value={eaten} tone={EATEN} {...column('intake')} />
      <Sign>=</Sign>
      <Column result label={t.netDeficit} value={deficit} tone={tone} {...column('deficit')} />
    </View>
  );
}

/**
 * `text` is left out because `Column` derives it from `value`; a caller could otherwise pass a
 * text that contradicts the number.
 */
interface ColumnProps extends Omit<FigureProps, 'text'> {
  label: string;
  expanded: boolean;
  onPress: () => void;
}

function Column({ label, expanded, onPress, ...figure }: ColumnProps) {
  const { icon } = useColors();
  // The result goes through `signed`, because its direction matters: eating 2300 after burning
  // 2000 gives -300. The other two are amounts and are just rounded.
  const text = figure.result ? signed(figure.value) : String(round(figure.value));
  return (
    <View style={styles.column}>
      <RowButton
        label={`${label}, ${text} kcal`}
        expanded={expanded}
        onPress={onPress}
        style={styles.content}
      >
        <LivingFigure {...figure} text={text} />
        <AppText size="caption" tone="muted">
          kcal
        </AppText>
        <View style={styles.label}>
          <FitText size="small" weight="medium">
            {label}
          </FitText>
          <Icon name={expanded ? 'angle-up' : 'angle-down'} size={12} color={icon} />
        </View>
      </RowButton>
    </View>
  );
}

/**
 * Hidden from screen readers, which get the name and the value of each column from its button
 * instead.
 */
function Sign({ children }: { children: string }) {
  const { track } = useColors();
  return (
    <View aria-hidden style={[styles.sign, { backgroundColor: track }]}>
      <AppText tone="muted" size="small" weight="bold">
        {children}
      </AppText>
    </View>
  );
}

/**
 * The columns share what the two 22-point signs leave over. `minWidth: 0` lets them shrink below
 * the width of their content, so a long label cannot push the row apart.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  column: { flex: 1, minWidth: 0, borderRadius: Radius.row, overflow: 'hidden' },
  content: { alignItems: 'center', paddingVertical: Space.s, paddingHorizontal: 2 },
  label: { flexDirection: 'row', alignItems: 'center', gap: Space.xs, maxWidth: '100%' },
  sign: { width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
});
