import { StyleSheet, View } from 'react-native';

interface Props {
  x?: number;
  y: number;
}

/**
 * Browsers ignore `hitSlop`. Inside a control that looks smaller than a finger needs, this view takes the touches
 * so far around it.
 */
export function Reach({ x = 0, y }: Props) {
  return <View style={[styles.reach, { left: -x, right: -x, top: -y, bottom: -y }]} />;
}

const styles = StyleSheet.create({ reach: { position: 'absolute' } });
