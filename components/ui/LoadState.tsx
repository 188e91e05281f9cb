import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { texts } from '@/components/ui/texts';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  state: 'loading' | 'failed' | 'empty';
  /** Shown when the list is empty, with the hint, the icon and the children. */
  text?: string;
  hint?: string;
  icon?: IconName;
  /** Called by the button that is shown after a failure. */
  onRetry: () => void;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Takes the place of a list that has nothing to show. All states have the same height, so that nothing jumps. */
export function LoadState({ state, text, hint, icon = 'inbox', onRetry, children, style }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const line = { loading: t.loading, failed: t.loadFailed, empty: text }[state];
  return (
    <Live style={[styles.place, style]}>
      <View style={styles.content}>
        <View style={styles.glyph}>
          {state === 'loading' ? (
            <ActivityIndicator aria-hidden color={colors.tint} />
          ) : (
            <Icon
              name={state === 'failed' ? 'exclamation-circle' : icon}
              size={30}
              color={colors.placeholder}
            />
          )}
        </View>
        <AppText size="body" tone={state === 'empty' ? 'text' : 'muted'} balanced style={styles.text}>
          {line}
        </AppText>
        {state === 'failed' && <Button kind="plain" icon="refresh" label={t.retry} onPress={onRetry} />}
        {state === 'empty' && hint && (
          <AppText size="small" tone="muted" balanced style={styles.text}>
            {hint}
          </AppText>
        )}
        {state === 'empty' && children}
      </View>
    </Live>
  );
}

/** A loading failure in one line, for places with little room. */
export function LoadFailedLine({ onRetry }: Pick<Props, 'onRetry'>) {
  const t = useTexts(texts);
  return (
    <Live>
      <View style={styles.line}>
        <AppText size="body" tone="muted">
          {t.loadFailed}
        </AppText>
        <Button small kind="plain" icon="refresh" label={t.retry} onPress={onRetry} />
      </View>
    </Live>
  );
}

const styles = StyleSheet.create({
  place: { flexGrow: 1, justifyContent: 'center', padding: Space.l },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: Space.m,
    padding: Space.m,
  },
  // Leaves room for a line of text and a button.
  content: { minHeight: 134, alignItems: 'center', gap: Space.s },
  glyph: { height: 40, justifyContent: 'center' },
  text: { textAlign: 'center' },
});
