import { AppText } from '@/components/ui/AppText';
import { Live } from '@/components/ui/Live';

/** Why the sign-up goes no further, below its forms and its code. */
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
