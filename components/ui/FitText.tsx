import { AppText, type AppTextProps } from '@/components/ui/AppText';
import { useFitText } from '@/lib/platform/fit-text';

/** One line that shrinks rather than being cut off. */
export function FitText({ minimumFontScale = 0.6, ...props }: AppTextProps) {
  return <AppText {...useFitText(minimumFontScale)} {...props} />;
}
