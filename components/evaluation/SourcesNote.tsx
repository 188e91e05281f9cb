/*
 * Shows a link to the sources, either as a bordered card or as a line of text, and opens the
 * sources dialog when it is pressed. The line can alternate between its own label and a second
 * text. A timer flips one flag, and the two texts fade in opposite directions. The second text
 * also goes to the dialog as its note.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { SourcesDialog } from '@/components/evaluation/SourcesDialog';
import { texts } from '@/components/evaluation/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { RowButton } from '@/components/ui/RowButton';
import { Radius, Space } from '@/constants/theme';
import { useFocused } from '@/hooks/useFocused';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/**
 * The time from one change to the next, including the fade. Each text is therefore fully visible
 * for about 3.9 seconds.
 */
const TURN_MS = 4500;
const FADE_MS = 600;
/**
 * Added on each side of the line. With the line's minimum height of 20 this gives 20 + 12 + 12 =
 * 44 to touch.
 */
const REACH = 12;

interface Props {
  variant?: 'line' | 'card';
  /** The alignment of the 'line' variant. */
  align?: 'center' | 'left';
  /** A second text that alternates with the line's own. The dialog shows it in full. */
  rotateText?: string;
}

/** A link to the published standards that the targets are based on. */
export function SourcesNote({ variant = 'line', align = 'center', rotateText }: Props) {
  const [open, setOpen] = useState(false);
  const show = () => setOpen(true);
  // The dialog is mounted only while it is open, because it reads the rules once per mount. The
  // card variant does not show `rotateText` itself, but its dialog still does.
  return (
    <>
      {variant === 'card' ? (
        <SourcesCard onPress={show} />
      ) : (
        <SourcesLine align={align} other={rotateText} onPress={show} />
      )}
      {open && <SourcesDialog note={rotateText} onClose={() => setOpen(false)} />}
    </>
  );
}

function SourcesCard({ onPress }: { onPress: () => void }) {
  const colors = useColors();
  const t = useTexts(texts);
  return (
    <View style={[styles.card, { backgroundColor: colors.inputBackground, borderColor: colors.border }]}>
      <RowButton label={t.sources} onPress={onPress} style={styles.cardContent}>
        <Icon name="book" size={16} color={colors.tint} />
        <AppText weight="medium" style={styles.cardLabel}>
          {t.sources}
        </AppText>
        <Icon name="chevron-right" size={12} color={colors.icon} />
      </RowButton>
    </View>
  );
}

interface LineProps {
  align: 'center' | 'left';
  other?: string;
  onPress: () => void;
}

function SourcesLine({ align, other, onPress }: LineProps) {
  const t = useTexts(texts);
  const turned = useTurned(other);
  // The line's own label stays in the layout even when it is invisible and so gives the line its
  // size. The other text lies on top of it without taking space, so nothing moves when they
  // alternate. The accessible name stays the same whichever text is visible.
  return (
    <Pressable
      role="button"
      aria-label={t.sources}
      hitSlop={REACH}
      onPress={onPress}
      style={({ pressed }) => [styles.line, align === 'left' && styles.left, pressed && styles.pressed]}
    >
      <Reach x={REACH} y={REACH} />
      <LineText text={t.sources} shown={!turned} />
      {other && (
        <View style={[styles.over, align === 'left' && styles.left]}>
          <LineText text={other} shown={turned} />
        </View>
      )}
    </Pressable>
  );
}

/**
 * Hidden means an opacity of 0. The text stays mounted, because a removed view could not fade out.
 * With reduced motion the texts still alternate, but switch at once.
 */
function LineText({ text, shown }: { text: string; shown: boolean }) {
  const { icon } = useColors();
  const still = useReduceMotion();
  return (
    <Animated.View
      style={[
        styles.lineText,
        { opacity: shown ? 1 : 0, transitionProperty: 'opacity', transitionDuration: still ? 0 : FADE_MS },
      ]}
    >
      <AppText size="caption" tone="muted" numberOfLines={1} style={styles.shrink}>
        {text}
      </AppText>
      <Icon name="info-circle" size={12} color={icon} />
    </Animated.View>
  );
}

/** Whether the other text is shown now. The texts stop alternating while another page is in front. */
function useTurned(other?: string): boolean {
  // Without a second text no timer is started, and the line's own label stays.
  const running = useFocused() && other !== undefined;
  const [turned, setTurned] = useState(false);
  useEffect(() => {
    if (!running) return;
    // Flipping the current value keeps `turned` out of the dependencies. With it there, each flip
    // would run the cleanup, which sets the flag back to false.
    const timer = setInterval(() => setTurned((now) => !now), TURN_MS);
    return () => {
      clearInterval(timer);
      // After a pause or a change of the second text, the line starts with its own label again,
      // for a full turn.
      setTurned(false);
    };
  }, [running, other]);
  return turned;
}

const styles = StyleSheet.create({
  card: { borderRadius: Radius.row, borderWidth: 1, overflow: 'hidden' },
  cardContent: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    minHeight: 48,
    paddingHorizontal: Space.l,
    paddingVertical: Space.s,
  },
  cardLabel: { flex: 1 },
  line: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', minHeight: 20 },
  left: { alignItems: 'flex-start' },
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  lineText: { flexDirection: 'row', alignItems: 'center', gap: 5, maxWidth: '100%' },
  shrink: { flexShrink: 1 },
  pressed: { opacity: 0.6 },
});
