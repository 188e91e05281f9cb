import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

interface Props {
  /** The opacity at the top and the bottom. `middle` is the opacity between them. */
  edge: number;
  middle: number;
}

/** Darkens a picture, so that texts on it are readable. */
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
