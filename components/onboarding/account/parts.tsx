import { AppText } from '@/components/ui/AppText';

/** Why the sign-up goes no further, below its forms and its code. */
export function Problem({ text }: { text: string | null }) {
  if (!text) return null;
  return (
    <AppText role="alert" size="body" tone="error" style={{ textAlign: 'center' }}>
      {text}
    </AppText>
  );
}
