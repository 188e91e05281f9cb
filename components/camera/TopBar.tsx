/*
 * Lays a title between a leading button and a group of trailing buttons, floating over the camera
 * picture below the safe area. It holds no state and leaves every action to the buttons it is
 * given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CameraColors, OVER_PICTURE, TOP_BAR } from '@/components/camera/look';
import { FitText } from '@/components/ui/FitText';
import { IconButton } from '@/components/ui/IconButton';
import type { IconName } from '@/components/ui/Icon';

interface Props {
  title: string;
  /** The button that leaves the screen. */
  left: ReactNode;
  /** Buttons, placed one below the other unless `inRow` is set. */
  right: ReactNode;
  inRow?: boolean;
}

export function TopBar({ title, left, right, inRow = false }: Props) {
  // The inset is added to the bar's own margin, which keeps the buttons clear of a notch or status
  // bar.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { top: top + TOP_BAR.top }]}>
      {left}
      <FitText role="heading" size="label" style={styles.title}>
        {title}
      </FitText>
      <View style={[styles.buttons, inRow && styles.row]}>{right}</View>
    </View>
  );
}

/** A round button on top of the camera's preview. */
export function RoundButton(props: { icon: IconName; label: string; onPress: () => void }) {
  return <IconButton {...props} color={CameraColors.text} style={styles.button} />;
}

/**
 * With `box-none` the bar lets touches between its buttons reach what lies below. The title's line
 * height equals the button height, so it stays level with the first button when several are
 * stacked.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: TOP_BAR.side,
    right: TOP_BAR.side,
    flexDirection: 'row',
    gap: 8,
    pointerEvents: 'box-none',
  },
  title: {
    flex: 1,
    lineHeight: TOP_BAR.button,
    textAlign: 'center',
    ...OVER_PICTURE,
  },
  buttons: { gap: 8 },
  row: { flexDirection: 'row' },
  button: {
    width: TOP_BAR.button,
    height: TOP_BAR.button,
    borderRadius: TOP_BAR.button / 2,
    backgroundColor: CameraColors.button,
  },
});
