import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** After this time screen readers have noticed the region. */
const KNOWN_MS = 100;

interface Props {
  /** Interrupts what the screen reader is reading. For errors. */
  urgent?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Screen readers read the content out when it appears and whenever it changes. They announce only changes within a
 * region that already exists, so the content is hidden from them for a moment.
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
      // Android ignores the role and needs `aria-live`.
      aria-live={urgent ? 'assertive' : 'polite'}
      style={style}
    >
      <View collapsable={false} aria-hidden={!known}>
        {children}
      </View>
    </View>
  );
}
