import type { TextProps } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { useFitText } from '@/lib/platform/fit-text';

/** One line that shrinks rather than being cut off. */
export function FitText({ minimumFontScale = 0.6, ...props }: TextProps) {
  return <AppText {...useFitText(minimumFontScale)} {...props} />;
}
