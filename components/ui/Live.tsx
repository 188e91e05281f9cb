import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** By then a screen reader knows the region. */
const KNOWN_MS = 100;

interface Props {
  /** Interrupts what is being read: for errors. */
  urgent?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Has its content read out when it appears and whenever it changes. Screen readers announce only changes within a
 * region that is already there, so they get the content a moment after the region.
 */
export function Live({ urgent = false, style, children }: Props) {
  const [known, setKnown] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setKnown(true), KNOWN_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View
      role={urgent ? 'alert' : 'status'}
      // Android knows no region by its role.
      aria-live={urgent ? 'assertive' : 'polite'}
      style={style}
    >
      <View collapsable={false} aria-hidden={!known}>
        {children}
      </View>
    </View>
  );
}
