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
  /** Also moves the content up a little. */
  rises?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Fades its content in when it is mounted. A new `key` mounts it again, so that other content fades in, too. */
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
