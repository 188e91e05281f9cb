/*
 * Renders one slot of the health card in one of three forms: with a value, without one, or with a
 * weight that stays masked until asked for. All three wrap their value line in `Tile`, which adds
 * the icon, label and unit and opens the explanation. Each form also passes a `spoken` text, which
 * goes into the button's label, so that what is read out can differ from what is drawn. Whether an
 * explanation is open and whether the weight is revealed is local state of each tile.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { ActivityIcon, HealthIcon } from '@/components/health/icons';
import type { Slot } from '@/components/health/slots';
import { texts } from '@/components/health/texts';
import { AppText } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { IconButton } from '@/components/ui/IconButton';
import { InfoModal } from '@/components/ui/InfoModal';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { Radius, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** Colour of the icons and highlights, in both themes */
export const ACCENT = '#0ea5e9';

interface FrameProps {
  slot: Slot;
  color: string;
  /** The value as screen readers read it */
  spoken: string;
  /** Drawn over the corner of the icon */
  badge?: ReactNode;
  /** Whether `children` contains a button */
  divided?: boolean;
  /** The line with the value */
  children: ReactNode;
}

/** One value of the card. A tap opens its explanation. */
function Tile({ slot, color, spoken, badge, divided, children }: FrameProps) {
  const t = useTexts();
  const [open, setOpen] = useState(false);
  // The two icon components have separate tables, so the name decides which one can draw it.
  const PathIcon = slot.icon in ACTIVITY_ICONS ? ActivityIcon : HealthIcon;
  return (
    <>
      <RowButton
        label={`${slot.label}: ${spoken}`}
        onPress={() => setOpen(true)}
        divided={divided}
        style={styles.tile}
      >
        <View>
          <PathIcon name={slot.icon} color={color} />
          {badge}
        </View>
        <RowName>
          <FitText size="caption" tone="muted">
            {slot.label}
          </FitText>
        </RowName>
        {children}
        {slot.unit !== '' && (
          <AppText aria-hidden size="caption" tone="muted">
            {slot.unit}
          </AppText>
        )}
      </RowButton>
      {open && (
        <InfoModal
          visible
          title={slot.infoTitle}
          body={slot.infoBody}
          ctaLabel={t.gotIt}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}
/**
 * Only the keys matter. They have to match the activity icons in icons.tsx: one missing here would
 * go to HealthIcon, which doesn't know it and draws a plain circle.
 */
const ACTIVITY_ICONS = { steps: true, flame: true, clock: true };

/**
 * Meant for slots that have a value; a null would be read out as the word "null".
 */
export function DataItem({ slot }: { slot: Slot }) {
  const t = useTexts();
  const { value, unit, status } = slot;
  // Puts the colour of the dot into words for those who can't see it. The lookup relies on the
  // three status colours being different. A slot without a status finds nothing here, and the
  // filter below drops the gap.
  const judgement = {
    [Status.good]: t.statusNormal,
    [Status.attention]: t.statusAttention,
    [Status.bad]: t.statusAbnormal,
  }[status ?? ''];
  // Trimming matters for sleep, whose unit is empty once there is a value: "7:05 " becomes "7:05".
  const spoken = [`${value} ${unit}`.trim(), judgement].filter(Boolean).join(', ');
  return (
    <Tile slot={slot} color={ACCENT} spoken={spoken}>
      <View style={styles.line}>
        <AppText size="title">{value}</AppText>
        {status && <View style={[styles.dot, { backgroundColor: status }]} />}
      </View>
    </Tile>
  );
}

/**
 * The dash is only for the eye; screen readers get the "no data" text through `spoken`.
 */
export function NoDataItem({ slot }: { slot: Slot }) {
  const t = useTexts(texts);
  const { placeholder } = useColors();
  return (
    <Tile slot={slot} color={placeholder} spoken={t.noData} badge={<NoDataBadge color={placeholder} />}>
      <AppText size="title" tone="faint" style={styles.none}>
        —
      </AppText>
    </Tile>
  );
}

/**
 * The backing has the card's colour, so it cuts the badge out of the icon beneath. At 10 by 10
 * with a corner radius of 5 it is a full disc.
 */
function NoDataBadge({ color }: { color: string }) {
  const { card } = useColors();
  return (
    <View style={[styles.badge, { backgroundColor: card }]}>
      <Svg
        width={10}
        height={10}
        viewBox="0 0 10 10"
        fill="none"
        stroke={color}
        strokeWidth={1.2}
        aria-hidden
      >
        <Circle cx={5} cy={5} r={4} />
        <Path d="M2.2 7.8L7.8 2.2" strokeLinecap="round" />
      </Svg>
    </View>
  );
}

/** Hides the weight at first, because others may see the screen, too. */
export function WeightItem({ slot }: { slot: Slot }) {
  const t = useTexts(texts);
  const { icon } = useColors();
  // Held only while the tile is mounted, so the weight is masked again after a remount.
  const [revealed, setRevealed] = useState(false);
  // The label must not give away what the mask hides, so it has the number only once revealed. The
  // mask has four dots whatever the weight, and thus doesn't hint at its length. `divided` is set
  // because the eye is a button within the tile.
  return (
    <Tile divided slot={slot} color={ACCENT} spoken={revealed ? `${slot.value} ${slot.unit}` : t.hidden}>
      <View style={styles.secret}>
        <AppText
          aria-hidden
          size="title"
          tone={revealed ? 'text' : 'muted'}
          style={!revealed && styles.masked}
        >
          {revealed ? slot.value : '••••'}
        </AppText>
        <IconButton
          icon={revealed ? 'eye-slash' : 'eye'}
          size={13}
          color={icon}
          label={revealed ? t.hideWeight : t.showWeight}
          onPress={() => setRevealed(!revealed)}
          style={styles.eye}
        />
      </View>
    </Tile>
  );
}

/**
 * `secret` stretches across its parent, because the eye's `right: 3` is measured from that row's
 * edge; shrunk to its text, the row would bring the eye next to the number.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 8,
    borderRadius: Radius.row,
    overflow: 'hidden',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  secret: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  // The button is at the edge, so that a tap in the middle of the tile still opens the explanation.
  eye: { position: 'absolute', right: 3, width: 28, height: 28 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  badge: { position: 'absolute', right: -4, bottom: -3, borderRadius: 5 },
  none: { opacity: 0.7 },
  masked: { letterSpacing: 2 },
});
