/*
 * Draws a rounded gradient button with an icon and a label, used for the camera's main actions.
 * The kind selects the gradient, and everything else comes from the caller, which also decides
 * when the button is disabled.
 */
import { Pressable, StyleSheet } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { FitText } from '@/components/ui/FitText';
import { Icon, type IconName } from '@/components/ui/Icon';

/**
 * The keys of this table are the allowed values of `kind`, so a new entry here extends the prop
 * type as well.
 */
const GROUNDS = {
  food: [CameraColors.accent, CameraColors.violet],
  label: [CameraColors.success, CameraColors.successDeep],
} as const;

interface Props {
  kind: keyof typeof GROUNDS;
  icon: IconName;
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

/** The button that takes a photo or sends the photos already taken. */
export function CaptureButton({ kind, icon, label, disabled = false, onPress }: Props) {
  // The pressed style comes last in the list, so its opacity wins over the one of the disabled
  // style.
  return (
    <Pressable
      role="button"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.button, disabled && styles.disabled, pressed && styles.pressed]}
    >
      <BrandGradient colors={GROUNDS[kind]} style={styles.ground}>
        <Icon name={icon} size={18} color={INK} />
        <FitText size="label" weight="bold" style={styles.label}>
          {label}
        </FitText>
      </BrandGradient>
    </Pressable>
  );
}

/** Text colour of the button. White would be hard to read on these backgrounds. */
const INK = '#0f1021';

/**
 * The ground has a minimum height instead of a fixed one, so the button can grow with its label.
 */
const styles = StyleSheet.create({
  button: { maxWidth: '100%', borderRadius: 24, boxShadow: '0 6px 18px rgba(0,0,0,0.45)' },
  disabled: { opacity: 0.6 },
  pressed: { opacity: 0.75, transform: [{ scale: 0.95 }] },
  ground: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 24,
    paddingVertical: 10,
    borderRadius: 24,
  },
  label: { flexShrink: 1, textAlign: 'center', color: INK },
});
