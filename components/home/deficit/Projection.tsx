/*
 * Renders the projected deficit as a pressable row: chevrons on top, then a label with an
 * explanation, then the number in a coloured pill. The moving parts are loaded lazily, each with a
 * still placeholder, so the row is complete from its first rendering. `inFront` is passed on to
 * them and lets them move only while it is true. The press and the expanded state belong to the
 * parent.
 */
import { StyleSheet, View } from 'react-native';

import type { ChevronsProps, PulseProps } from '@/components/home/deficit/moving';
import { StillChevrons } from '@/components/home/deficit/StillChevrons';
import type { ProjectedLabelProps } from '@/components/home/deficit/turning-texts';
import { AppText } from '@/components/ui/AppText';
import { balanceTone, UNJUDGED } from '@/components/ui/balance-tones';
import { Explanation } from '@/components/ui/Explanation';
import { FitText } from '@/components/ui/FitText';
import { lazyView } from '@/components/ui/lazyView';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { fade, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useTextScale } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import { signed } from '@/lib/utils/number-text';

/**
 * This and the next two load the same module, so the animated parts arrive together.
 */
const Chevrons = lazyView<ChevronsProps>(
  async () => (await import('@/components/home/deficit/later')).Chevrons,
  StillChevrons,
);
/**
 * The placeholder renders its children unchanged. Without that, the number itself would be missing
 * until the animation is loaded.
 */
const Pulse = lazyView<PulseProps>(
  async () => (await import('@/components/home/deficit/later')).Pulse,
  ({ children }) => children,
);
/**
 * The placeholder shows the same text with which the turning label begins, so the swap does not
 * change the words.
 */
const ProjectedLabel = lazyView<ProjectedLabelProps>(
  async () => (await import('@/components/home/deficit/later')).ProjectedLabel,
  FirstLabel,
);

interface Props {
  /** The deficit at midnight if nothing more is eaten, in kcal. */
  projectedDeficit: number;
  remainingBMR: number;
  /** Whether the number has a neutral colour instead of one for good or bad. */
  unjudged: boolean;
  inFront: boolean;
  expanded: boolean;
  onPress: () => void;
}

/** The deficit expected at the end of the day. A tap opens the history. */
export function Projection(props: Props) {
  const { projectedDeficit, remainingBMR, unjudged, inFront, expanded, onPress } = props;
  const t = useTexts();
  const { onAccent } = useColors();
  // Scales the fixed height of the label's line: a text scale of 1.5 gives 20 * 1.5 = 30.
  const textScale = useTextScale();
  // An unjudged number skips the tone that depends on its value. It also does not pulse, which
  // otherwise happens for a deficit above 0 while the row is in front.
  const tone = unjudged ? UNJUDGED : balanceTone(projectedDeficit);
  // Used for the pill and for the button's spoken label. The pill is therefore hidden from screen
  // readers, which would otherwise read the number twice.
  const text = signed(projectedDeficit);
  // Exactly 0 is neither a deficit nor an excess, so the pill then has no background and the text
  // takes the normal colour instead of the one for coloured ground.
  const even = projectedDeficit === 0;
  return (
    <RowButton
      divided
      label={`${t.projectedDeficit}, ${text} kcal`}
      expanded={expanded}
      onPress={onPress}
      style={styles.block}
    >
      <Chevrons color={tone.shape} inFront={inFront} />
      {/* The height is fixed, because a text that shrinks to fit is also lower and would move the page. */}
      <View style={[styles.line, { height: 20 * textScale }]}>
        <RowName style={styles.label}>
          <ProjectedLabel remainingBMR={remainingBMR} inFront={inFront} />
        </RowName>
        <Explanation
          about={t.projectedDeficit}
          info={{
            title: t.projectedInfoTitle,
            body: t.projectedInfoBody,
            sub: t.projectedInfoSub,
            ctaLabel: t.projectedInfoCta,
          }}
        />
      </View>
      <View aria-hidden>
        <Pulse running={inFront && projectedDeficit > 0 && !unjudged}>
          <View style={[styles.pill, !even && { backgroundColor: tone.light }]}>
            <AppText size="figure" weight="xBold" tone={even ? 'text' : 'onAccent'} style={styles.value}>
              {text}
              <AppText size="small" weight="medium" style={!even && { color: fade(onAccent, 0.85) }}>
                {' kcal'}
              </AppText>
            </AppText>
          </View>
        </Pulse>
      </View>
    </RowButton>
  );
}

/**
 * Takes no props, although the label it stands in for gets `remainingBMR` and `inFront`, because
 * the first text needs no numbers and does not turn.
 */
function FirstLabel() {
  const t = useTexts();
  return (
    <FitText size="small" tone="muted">
      {t.projectedDeficit}
    </FitText>
  );
}

const styles = StyleSheet.create({
  block: {
    alignItems: 'center',
    gap: Space.s,
    paddingVertical: Space.s,
    borderRadius: Radius.row,
    overflow: 'hidden',
  },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    maxWidth: '100%',
  },
  label: { flexShrink: 1 },
  pill: { borderRadius: Radius.dialog, paddingHorizontal: 20, paddingVertical: 6 },
  value: { fontVariant: ['tabular-nums'] },
});
