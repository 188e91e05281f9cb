import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const MS = 300;

/**
 * Takes all presses for a moment after it is mounted. The second one of a quick pair would otherwise land on
 * what has just come under the finger: a dialog's "Delete", or the page beneath a dialog that has closed.
 */
export function PressShield() {
  const [up, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), MS);
    return () => clearTimeout(timer);
  }, []);
  return up && <View aria-hidden style={StyleSheet.absoluteFill} />;
}
