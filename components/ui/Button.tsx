import { ActivityIndicator, Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { AppFonts, BRAND, Radius, Space, TextSizes } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';
import { useKeptFocus } from '@/lib/platform/kept-focus';

interface Props {
  label: string;
  /** Replaces the label for screen readers where the label alone is unclear. */
  name?: string;
  onPress: () => void;
  /** `main` is the suggested step, `danger` is for what cannot be undone, `plain` has neither fill nor border. */
  kind?: 'main' | 'danger' | 'outline' | 'plain';
  /** Gradient of a `main` button. Defaults to the brand's colours. */
  colors?: readonly [string, string, ...string[]];
  /** Colour of the label and the icon. Defaults to the colour of the `kind`. */
  color?: string;
  icon?: IconName;
  /** Icon after the label that hints at where the button leads. */
  endIcon?: IconName;
  /** Smaller size for a button in a row of a card. */
  small?: boolean;
  /** Larger size for the button that leads on to the next page. */
  large?: boolean;
  disabled?: boolean;
  /** Shows a spinner in place of the icon and takes no presses. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function Button({
  label,
  name,
  onPress,
  kind = 'main',
  colors = BRAND,
  color,
  icon,
  endIcon,
  small = false,
  large = false,
  disabled = false,
  busy = false,
  style,
}: Props) {
  const palette = useColors();
  const off = disabled || busy;
  const own = {
    main: palette.onAccent,
    danger: palette.onAccent,
    outline: palette.text,
    plain: palette.accentText,
  };
  const ink = color ?? own[kind];
  const frame = [styles.frame, small && styles.small, large && styles.large];
  const { borderRadius } = StyleSheet.flatten([frame, style]);
  return (
    <Pressable
      ref={useKeptFocus({ disabled, busy })}
      role="button"
      aria-label={name}
      aria-disabled={off}
      aria-busy={busy}
      disabled={off}
      hitSlop={small ? 5 : undefined}
      onPress={onPress}
      style={({ pressed }) => [
        frame,
        kind === 'danger' && { backgroundColor: palette.dangerFill },
        kind === 'outline' && { borderWidth: 1, borderColor: palette.border },
        style,
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      {small && <Reach x={5} y={5} />}
      {kind === 'main' && (
        <BrandGradient colors={colors} style={[StyleSheet.absoluteFill, { borderRadius }]} />
      )}
      {busy ? (
        <ActivityIndicator aria-hidden size="small" color={ink} />
      ) : (
        icon && <Icon name={icon} size={small ? 13 : 16} color={ink} />
      )}
      <AppText
        size="label"
        style={[styles.label, small && TextSizes.small, large && styles.largeLabel, { color: ink }]}
      >
        {label}
      </AppText>
      {endIcon && !busy && <Icon name={endIcon} size={14} color={ink} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  frame: {
    minHeight: 48,
    paddingHorizontal: 20,
    // Small enough that `minHeight` sets the height. Chinese labels are taller, and buttons side by side must be
    // equally high.
    paddingVertical: 10,
    borderRadius: Radius.control,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.s,
  },
  small: { minHeight: 34, paddingHorizontal: 14, paddingVertical: 5, borderRadius: Radius.row },
  large: { minHeight: 56, borderRadius: 28 },
  label: { textAlign: 'center', flexShrink: 1 },
  largeLabel: { fontSize: 17, fontFamily: AppFonts.bold },
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.45 },
});
