import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const MS = 300;

/**
 * Absorbs all presses for a moment after it is mounted. The second of two quick presses would otherwise hit what has
 * just appeared under the finger: a dialog's "Delete", or the page behind a dialog that has closed.
 */
export function PressShield() {
  const [up, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), MS);
    return () => clearTimeout(timer);
  }, []);
  return up && <View aria-hidden style={StyleSheet.absoluteFill} />;
}
