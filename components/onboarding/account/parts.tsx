import { View } from 'react-native';

import { titleStyles, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';

/** What the forms and the code page of the sign-up have in common. */

export function PageTitle({ title, subtitle }: { title: string; subtitle: string }) {
  const look = useTokens();
  return (
    <View>
      <AppText role="heading" style={[titleStyles.title, { color: look.text }]}>
        {title}
      </AppText>
      <AppText style={[titleStyles.subtitle, { color: look.sub }]}>{subtitle}</AppText>
    </View>
  );
}

export function Problem({ text }: { text: string | null }) {
  if (!text) return null;
  return (
    <AppText role="alert" size="body" tone="error" style={{ textAlign: 'center' }}>
      {text}
    </AppText>
  );
}
