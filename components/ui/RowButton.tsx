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
  /** Everything the row says, read out by screen readers. */
  label: string;
  /** Without `onPress` the row cannot be pressed. */
  onPress?: () => void;
  disabled?: boolean;
  /** Whether the content below the row is open. Only for a row that opens and closes it. */
  expanded?: boolean;
  role?: 'button' | 'radio' | 'switch';
  /** Whether a radio or a switch is on. */
  checked?: boolean;
  /** Whether the row contains other buttons. Screen readers then find the `RowName` instead of the row. */
  divided?: boolean;
}

/** Props that make the `RowName` a button. Null if the row itself is the button or cannot be pressed. */
const NameContext = createContext<PressableProps | null>(null);

/**
 * A row that can be pressed anywhere. Screen readers and the keyboard do not find a button inside a button, so in a
 * `divided` row they use the `RowName` instead. The other texts of such a row have to be `aria-hidden`, since its
 * `label` includes them.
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

/** The name of a row. In a `divided` row it is the button for screen readers and the keyboard. */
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
