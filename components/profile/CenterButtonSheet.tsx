/*
 * Offers the two modes of the centre button, 'ravo' and 'camera', as radio cards in a bottom
 * sheet. The sheet keeps no state of its own: the parent says whether it is visible and which mode
 * is in force, and a press on a card only reports that card's mode. The check mark therefore moves
 * when the parent passes a new `mode`, not at the press itself. Both cards are drawn by one
 * component and differ in icon, words and mode.
 */
import type { ReactElement } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { texts } from '@/components/profile/texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { ForkKnifeIcon } from '@/components/ui/ForkKnifeIcon';
import { Icon } from '@/components/ui/Icon';
import { SheetBody } from '@/components/ui/SheetBody';
import { BRAND, fade, Radius, Space } from '@/constants/theme';
import type { CenterTabMode } from '@/hooks/useCenterTabMode';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  visible: boolean;
  mode: CenterTabMode;
  /**
   * Called on each press of a card, also of the one already selected. A choice does not close the
   * sheet, so the caller has to do that.
   */
  onChoose: (mode: CenterTabMode) => void;
  onClose: () => void;
}

/** Asks what a short press of the centre button opens. */
export function CenterButtonSheet({ visible, mode, onChoose, onClose }: Props) {
  const t = useTexts(texts);
  return (
    <BottomSheet visible={visible} onClose={onClose} label={t.centerTabMode}>
      <SheetBody title={t.centerTabMode}>
        <View role="radiogroup" aria-label={t.centerTabMode} style={styles.modes}>
          <Mode
            icon={<Waves />}
            label={`${t.centerTabRavo} ${t.optDefault}`}
            detail={t.ravoMode}
            selected={mode === 'ravo'}
            onPress={() => onChoose('ravo')}
          />
          <Mode
            icon={<ForkKnifeIcon />}
            label={t.centerTabCamera}
            detail={t.cameraMode}
            selected={mode === 'camera'}
            onPress={() => onChoose('camera')}
          />
        </View>
      </SheetBody>
    </BottomSheet>
  );
}

interface ModeProps {
  icon: ReactElement;
  label: string;
  detail: string;
  selected: boolean;
  onPress: () => void;
}

function Mode({ icon, label, detail, selected, onPress }: ModeProps) {
  const colors = useColors();
  // The selected card differs in more than colour: its border is 2 points wide instead of 1, and a
  // check mark follows the words.
  const look = selected
    ? { borderWidth: 2, borderColor: colors.tint, backgroundColor: fade(colors.tint, 0.08) }
    : { borderWidth: 1, borderColor: colors.border, backgroundColor: colors.card };
  return (
    <Pressable
      role="radio"
      aria-label={`${label}, ${detail}`}
      aria-checked={selected}
      onPress={onPress}
      style={[styles.mode, look]}
    >
      <BrandGradient diagonal colors={BRAND} style={styles.icon}>
        {icon}
      </BrandGradient>
      <View style={styles.words}>
        <AppText size="label">{label}</AppText>
        <AppText size="small" tone="muted">
          {detail}
        </AppText>
      </View>
      {selected && <Icon name="check-circle" size={22} color={colors.tint} />}
    </Pressable>
  );
}

function Waves() {
  const { onAccent } = useColors();
  return (
    <Svg width={28} height={24} viewBox="0 0 28 24" aria-hidden>
      {[1, 0.7, 0.4].map((opacity, line) => (
        <Path
          key={opacity}
          d={`M3 ${5 + line * 7}Q8.5 ${line * 7} 14 ${5 + line * 7}T25 ${5 + line * 7}`}
          fill="none"
          stroke={onAccent}
          strokeWidth={2.6}
          strokeLinecap="round"
          opacity={opacity}
        />
      ))}
    </Svg>
  );
}

const styles = StyleSheet.create({
  modes: { gap: Space.m },
  mode: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    padding: Space.l,
    borderRadius: Radius.card,
  },
  icon: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, gap: 2 },
});
