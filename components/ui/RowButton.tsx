import { createContext, type ReactNode, type Ref, use, useState } from 'react';
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { fade } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Box {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

interface Props extends Box {
  /** Everything the row says, for screen readers. */
  label: string;
  /** Without it the row only shows. */
  onPress?: () => void;
  disabled?: boolean;
  /** For a row that opens and closes content in place. */
  expanded?: boolean;
  role?: 'button' | 'radio' | 'switch';
  /** For a radio or a switch. */
  checked?: boolean;
  /** It holds other buttons, so that its own is its `RowName`. */
  divided?: boolean;
}

/** What makes the `RowName` the button; null where the row itself is one, or none. */
const NameContext = createContext<PressableProps | null>(null);

/**
 * A row that is pressed like one button, wherever it is touched. Screen readers and the keyboard do not find a
 * button inside a button: in a `divided` row they have its `RowName`, and its other texts are `aria-hidden`.
 */
export function RowButton(props: Props) {
  const { label, onPress, disabled, expanded, role = 'button', checked, divided, style, children } = props;
  const { text } = useColors();
  const [pressed, setPressed] = useState(false);
  if (!onPress) {
    return (
      <View style={style}>
        <NameContext value={null}>{children}</NameContext>
      </View>
    );
  }

  const press = {
    disabled,
    onPress,
    onPressIn: () => setPressed(true),
    onPressOut: () => setPressed(false),
  };
  const name = {
    role,
    'aria-label': label,
    'aria-checked': checked,
    'aria-expanded': expanded,
    'aria-disabled': disabled,
  };
  return (
    <Pressable
      {...press}
      {...(divided ? { accessible: false, tabIndex: -1 } : name)}
      style={[styles.row, style, pressed && { backgroundColor: fade(text, 0.06) }]}
    >
      <NameContext value={divided ? { ...press, ...name } : null}>{children}</NameContext>
    </Pressable>
  );
}

/** What a row says first. */
export function RowName({ ref, style, children }: Box & { ref?: Ref<View> }) {
  const button = use(NameContext);
  if (!button) return <View style={style}>{children}</View>;
  return (
    <Pressable ref={ref} {...button} style={[styles.name, style]}>
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Cards clip their content, so the focus ring is drawn inside the row.
  row: { outlineOffset: -3 },
  name: { outlineOffset: 3 },
});
