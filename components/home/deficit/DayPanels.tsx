/*
 * Holds the three foldable explanations below the equation and opens the one that `open` names.
 * The state lives in the parent, so this component merely compares the name with each panel; as
 * there is a single name, two panels cannot be open together. `energy` feeds the burned panel,
 * `userId` the intake panel and `deficit` the fat panel.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BurnedPanel } from '@/components/home/deficit/BurnedPanel';
import { FatPanel } from '@/components/home/deficit/FatPanel';
import { Folding } from '@/components/ui/Folding';
import { IntakePanel } from '@/components/home/deficit/IntakePanel';
import { texts } from '@/components/home/deficit/texts';
import type { Panel } from '@/components/home/deficit/usePanels';
import { AppText } from '@/components/ui/AppText';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { TDEEBreakdown } from '@/lib/nutrition/energy';

export interface DayPanelsProps {
  /**
   * Null closes all three panels, and so does `history`, which belongs to a different part of the
   * card.
   */
  open: Panel | null;
  userId: string;
  energy: TDEEBreakdown;
  /** kcal */
  deficit: number;
  /**
   * Replaces the conversion into body fat with a neutral text, in which case `deficit` is not
   * used.
   */
  unjudged: boolean;
}

/** The panels that explain the numbers of the equation. */
export function DayPanels({ open, userId, energy, deficit, unjudged }: DayPanelsProps) {
  return (
    <View>
      <Folding open={open === 'burned'} height={170}>
        <Lined>
          <BurnedPanel energy={energy} />
        </Lined>
      </Folding>
      <Folding open={open === 'intake'} height={170}>
        <Lined>
          <IntakePanel userId={userId} />
        </Lined>
      </Folding>
      <Folding open={open === 'deficit'} height={130}>
        <Lined>{unjudged ? <AboutGap /> : <FatPanel deficit={deficit} />}</Lined>
      </Folding>
    </View>
  );
}

function AboutGap() {
  const t = useTexts(texts);
  return <AppText size="small">{t.aboutGap}</AppText>;
}

/**
 * Separates a panel from the equation with a line. It sits inside `Folding`, so that line and
 * spacing belong to the folded content.
 */
function Lined({ children }: { children: ReactNode }) {
  const { border } = useColors();
  return <View style={[styles.panel, { borderColor: border }]}>{children}</View>;
}

const styles = StyleSheet.create({
  panel: { marginTop: Space.s, paddingTop: Space.m, borderTopWidth: 1, gap: Space.s },
});
