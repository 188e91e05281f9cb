import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

const fade = { from: { opacity: 0 }, to: { opacity: 1 } };
const rise = {
  from: { opacity: 0, transform: [{ translateY: 8 }] },
  to: { opacity: 1, transform: [{ translateY: 0 }] },
};

interface Props {
  children: ReactNode;
  /** Whether the content also moves up a little while it fades in. */
  rises?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Fades its content in when it is mounted. To fade in changed content, pass a new `key`. */
export function Appear({ children, rises = false, style }: Props) {
  const still = useReducedMotion();
  return (
    <Animated.View
      style={[
        {
          animationName: rises && !still ? rise : fade,
          animationDuration: 260,
          animationTimingFunction: 'ease-out',
        },
        style,
      ]}
    >
      {children}
    </Animated.View>
  );
}
