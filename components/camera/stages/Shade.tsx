import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

interface Props {
  /** How dark it is at the top and the bottom, and between them, from 0 to 1. */
  edge: number;
  middle: number;
}

/** Darkens a picture where texts lie on it. */
export function Shade({ edge, middle }: Props) {
  const [dark, light] = [`rgba(0,0,0,${edge})`, `rgba(0,0,0,${middle})`] as const;
  return (
    <LinearGradient
      colors={[dark, light, light, dark]}
      locations={[0, 0.3, 0.7, 1]}
      style={StyleSheet.absoluteFill}
    />
  );
}
