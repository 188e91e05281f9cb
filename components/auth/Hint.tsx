import { StyleSheet } from 'react-native';

import { AppText, type AppTextProps } from '@/components/ui/AppText';

/** The centred text that explains a step. */
export function Hint(props: AppTextProps) {
  return <AppText tone="muted" size="body" balanced {...props} style={styles.hint} />;
}

const styles = StyleSheet.create({ hint: { textAlign: 'center' } });
