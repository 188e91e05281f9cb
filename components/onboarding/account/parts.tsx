import { AppText } from '@/components/ui/AppText';
import { Live } from '@/components/ui/Live';

/** The error message below the forms of the sign-up. */
export function Problem({ text }: { text: string | null }) {
  if (!text) return null;
  return (
    <Live urgent>
      <AppText size="body" tone="error" style={{ textAlign: 'center' }}>
        {text}
      </AppText>
    </Live>
  );
}
