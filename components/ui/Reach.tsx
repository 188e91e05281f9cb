import { StyleSheet, View } from 'react-native';

interface Props {
  x?: number;
  y: number;
}

/**
 * Extends the touch area of the control around it by `x` and `y` points on each side. Browsers need this view, since
 * they ignore `hitSlop`.
 */
export function Reach({ x = 0, y }: Props) {
  return <View style={[styles.reach, { left: -x, right: -x, top: -y, bottom: -y }]} />;
}

const styles = StyleSheet.create({ reach: { position: 'absolute' } });
