import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { Icon, type IconName } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { texts } from '@/components/ui/texts';
import { fmt } from '@/constants/i18n';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** Smallest width and height that a finger hits safely, in points. */
const TOUCH = 44;
const HEADER_SIZE = 38;

export interface IconButtonProps {
  icon: IconName;
  /** What the button does, read out by screen readers. */
  label: string;
  onPress: () => void;
  size?: number;
  color?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** An icon that can be pressed. Its touch area is at least `TOUCH` points wide and high. */
export function IconButton({ icon, label, onPress, size = 18, color, disabled, style }: IconButtonProps) {
  const colors = useColors();
  const { width, height } = StyleSheet.flatten(style) ?? {};
  const beyond = (length: unknown) => Math.max(0, (TOUCH - (typeof length === 'number' ? length : size)) / 2);
  const [x, y] = [beyond(width), beyond(height)];
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={{ left: x, right: x, top: y, bottom: y }}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { minWidth: size },
        style,
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      <Reach x={x} y={y} />
      <Icon name={icon} size={size} color={color ?? colors.icon} />
    </Pressable>
  );
}

/** A round button for the header of a page or sheet. */
export function HeaderButton(props: Omit<IconButtonProps, 'size' | 'style'>) {
  const { text } = useColors();
  return (
    <IconButton
      size={16}
      color={text}
      {...props}
      style={[styles.round, { backgroundColor: fade(text, 0.06) }]}
    />
  );
}

/** A button that opens an explanation of the text beside it. `Explanation` includes the dialog, too. */
export function InfoButton({ about, onPress }: { about: string; onPress: () => void }) {
  const t = useTexts(texts);
  return <IconButton icon="info-circle" size={15} label={fmt(t.about, { what: about })} onPress={onPress} />;
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  round: { width: HEADER_SIZE, height: HEADER_SIZE, borderRadius: HEADER_SIZE / 2 },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.4 },
});
