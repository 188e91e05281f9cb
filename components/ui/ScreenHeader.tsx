import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import type { TextTone } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { HeaderButton } from '@/components/ui/IconButton';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  title: string;
  titleTone?: TextTone;
  /** Adds an arrow at the left. */
  onBack?: () => void;
  /** Adds a cross at the right. */
  onClose?: () => void;
  /** A few `HeaderButton`s at the right. */
  actions?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The header of a page or a sheet, with the title in the middle. */
export function ScreenHeader({ title, titleTone, onBack, onClose, actions, style }: Props) {
  const t = useTexts();
  const { border } = useColors();
  const [rightWidth, setRightWidth] = useState(SIDE);
  return (
    <View style={[styles.header, { borderColor: border }, style]}>
      {/* As wide as the right side, so that the title is centred. This side shrinks if the title is long. */}
      <View style={[styles.left, { flexBasis: rightWidth }]}>
        {onBack && <HeaderButton icon="chevron-left" label={t.back} onPress={onBack} />}
      </View>
      <FitText role="heading" size="title" tone={titleTone} minimumFontScale={0.8} style={styles.title}>
        {title}
      </FitText>
      <View onLayout={({ nativeEvent }) => setRightWidth(nativeEvent.layout.width)} style={styles.right}>
        {actions}
        {onClose && <HeaderButton icon="times" label={t.close} onPress={onClose} />}
      </View>
    </View>
  );
}

const SIDE = 38;

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    minHeight: 56,
    paddingHorizontal: Space.m,
    paddingVertical: Space.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  // The large factor lets this side shrink first. With a smaller one the title would lose a fraction of a point, too.
  left: { minWidth: SIDE, flexShrink: 100_000 },
  title: { flexGrow: 1, flexShrink: 1, textAlign: 'center' },
  right: {
    minWidth: SIDE,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: Space.s,
  },
});
