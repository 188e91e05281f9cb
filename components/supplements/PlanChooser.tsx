/*
 * Lets the user pick one of two dose plans from a label scan and hands the picked plan to the
 * caller for storing. The scan supplies the sheet's name, serving text, nutrient amounts and both
 * plans, and equal plans collapse into a single card. A single busy state covers the whole sheet:
 * while a choice is being stored, the plan buttons and the cancel button are disabled and the
 * sheet gets no close handler.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { texts } from '@/components/supplements/texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { fmt } from '@/constants/i18n';
import { Colors, fade, Notices, Radius, Space, Status } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { SupplementDosePlan, SupplementLabelScan } from '@/lib/ai-service/supplement-label';
import { frequencyLabel, slotLabel } from '@/lib/supplements/labels';
import { samePlan } from '@/lib/supplements/scan';

/**
 * The nutrients beyond this number are only counted, in one last "+n" entry.
 */
const MOST_NUTRIENTS = 8;

interface Props {
  visible: boolean;
  scan: SupplementLabelScan;
  /** Stores the supplement. The sheet cannot be used until that is done. */
  onChoose: (plan: SupplementDosePlan) => Promise<void>;
  /**
   * Called by the cancel button and by the sheet's own ways of closing, but by neither while a
   * plan is being stored.
   */
  onClose: () => void;
}

/** Offers two plans for a scanned supplement: the label's own and the AI's. */
export function PlanChooser({ visible, scan, onChoose, onClose }: Props) {
  const t = useTexts(texts);
  const { height } = useWindowDimensions();
  // Both cards start their work through this one `run`, so that storing one plan also blocks the
  // button of the other.
  const { busy, run } = useOneAtATime();
  const { aiRecommended: advised, productRecommended: printed } = scan;
  // Equal plans need no decision. The single card then passes on `advised`, which is as good as
  // `printed` because the two match.
  const agree = samePlan(advised, printed);
  // Builds a card whose button stores exactly the plan it shows. `onChoose` gets the plan object
  // from the scan unchanged.
  const choice = (plan: SupplementDosePlan, look: Look, title: string, hint: string) => (
    <PlanCard {...{ plan, look, title, hint, busy }} onUse={() => void run(() => onChoose(plan))} />
  );
  // Without a close handler the sheet cannot be dismissed halfway through storing. The height
  // limit of 90% of the window leaves the list to scroll, while the cancel button stays outside
  // the scrolled part and in view.
  return (
    <BottomSheet visible={visible} onClose={busy ? undefined : onClose} label={scan.name} dimOpacity={0.4}>
      <SheetBody title={scan.name} style={{ maxHeight: 0.9 * height }}>
        <BottomSheetScrollView contentContainerStyle={styles.content}>
          {scan.pillLabelServing && (
            <AppText size="small" tone="muted" style={styles.centred}>
              {fmt(t.labelServing, { serving: scan.pillLabelServing })}
            </AppText>
          )}
          <Nutrients nutrition={scan.nutrition} />
          {agree ? (
            choice(advised, LOOKS.both, t.plansAgree, t.plansAgreeHint)
          ) : (
            <>
              {choice(advised, LOOKS.ai, t.aiPlan, t.aiPlanHint)}
              {choice(printed, LOOKS.product, t.productPlan, t.productPlanHint)}
            </>
          )}
        </BottomSheetScrollView>
        <Button kind="plain" label={t.cancel} disabled={busy} onPress={onClose} />
      </SheetBody>
    </BottomSheet>
  );
}

function Nutrients({ nutrition }: Pick<SupplementLabelScan, 'nutrition'>) {
  const t = useTexts(texts);
  const { inputBackground } = useColors();
  // The amounts keep the order of the object's keys, and that order decides which ones make it
  // into the first eight.
  const found = Object.entries(nutrition).filter(([, amount]) => amount > 0);
  if (found.length === 0) {
    return (
      <AppText size="small" tone="muted" italic style={styles.centred}>
        {t.noMapped}
      </AppText>
    );
  }
  // With 11 amounts found, `more` is 3: eight are listed and "+3" follows. With eight or fewer it
  // is zero or negative, and no such entry is added.
  const more = found.length - MOST_NUTRIENTS;
  const shown = found.slice(0, MOST_NUTRIENTS).map(([key, amount]) => `${key}: ${amount}`);
  return (
    <View style={styles.nutrients}>
      {[...shown, ...(more > 0 ? [`+${more}`] : [])].map((text) => (
        <AppText key={text} size="caption" style={[styles.nutrient, { backgroundColor: inputBackground }]}>
          {text}
        </AppText>
      ))}
    </View>
  );
}

/** `color` is the card's colour. `fill` is the darker one of its button, which has white text. */
const LOOKS = {
  both: { color: Status.good, fill: Notices.good.text },
  ai: { color: Colors.light.tint, fill: Colors.light.accentFill },
  product: { color: Status.attention, fill: Notices.attention.text },
};
/**
 * Derived from `LOOKS`, so that a card can only be given a colour pair of the same shape as the
 * ones defined there.
 */
type Look = (typeof LOOKS)['both' | 'ai' | 'product'];

interface PlanCardProps {
  plan: SupplementDosePlan;
  look: Look;
  title: string;
  hint: string;
  busy: boolean;
  /**
   * Already bound to this card's plan, so the card itself never passes the plan back.
   */
  onUse: () => void;
}

function PlanCard({ plan, look: { color, fill }, title, hint, busy, onUse }: PlanCardProps) {
  const t = useTexts(texts);
  const language = useLanguage();
  // The slots appear in the order the plan lists them. They are not sorted by time of day here.
  const slots = plan.timeSlots.map((slot) => slotLabel(slot, language)).join(' · ');
  // The meal line exists only when the plan asks for a meal. Each line also serves as its own
  // React key, so the texts must differ from one another.
  const lines = [
    fmt(t.planDose, { dose: plan.servingSize }),
    fmt(t.planFrequency, { frequency: frequencyLabel(plan.frequency, language) }),
    fmt(t.planSlots, { slots }),
    ...(plan.takeWithMeal ? [t.planWithMeal] : []),
  ];
  // The group carries the title as its name, since the buttons of both cards have the same label
  // and would otherwise sound alike.
  return (
    <View
      role="group"
      aria-label={title}
      style={[styles.card, { borderColor: color, backgroundColor: fade(color, 0.08) }]}
    >
      <View>
        <AppText size="label">{title}</AppText>
        <AppText size="caption" tone="muted">
          {hint}
        </AppText>
      </View>
      <View style={styles.lines}>
        {lines.map((line) => (
          <AppText key={line} size="small">
            {line}
          </AppText>
        ))}
      </View>
      <Button label={t.usePlan} colors={[fill, fill]} disabled={busy} onPress={onUse} />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: Space.m, paddingBottom: Space.s },
  centred: { textAlign: 'center' },
  nutrients: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
  nutrient: { paddingHorizontal: Space.s, paddingVertical: 3, borderRadius: 10 },
  card: { gap: Space.m, padding: Space.l, borderWidth: 1.5, borderRadius: Radius.card },
  lines: { gap: 2 },
});
