import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BindIdentitySheet } from '@/components/auth/BindIdentitySheet';
import { UnbindIdentitySheet } from '@/components/auth/UnbindIdentitySheet';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { useAuthContext } from '@/hooks/useAuth';
import { useLocale } from '@/hooks/useLocale';
import { useColors } from '@/hooks/useTheme';
import type { IdentityType } from '@/lib/auth/types';

/** They act on the account that is signed in. */
export function IdentitySamples() {
  const { user } = useAuthContext();
  const colors = useColors();
  const locale = useLocale();
  const [open, setOpen] = useState<{ sheet: 'bind' | 'unbind'; type: IdentityType } | null>(null);
  const [result, setResult] = useState('');

  const sheet = {
    visible: true,
    type: open?.type ?? 'email',
    colors,
    locale,
    onClose: () => setOpen(null),
    onSuccess: setResult,
  };
  const target = open?.type === 'phone' ? `+${user?.phone}` : (user?.email ?? '');
  return (
    <View style={styles.samples}>
      <AppText style={{ color: colors.text }}>
        {[user?.email, user?.phone].filter(Boolean).join(', ') || '—'}
      </AppText>
      <Button kind="outline" label="Bind email" onPress={() => setOpen({ sheet: 'bind', type: 'email' })} />
      <Button kind="outline" label="Bind phone" onPress={() => setOpen({ sheet: 'bind', type: 'phone' })} />
      <Button
        kind="outline"
        label="Unbind email"
        onPress={() => setOpen({ sheet: 'unbind', type: 'email' })}
      />
      <Button
        kind="outline"
        label="Unbind phone"
        onPress={() => setOpen({ sheet: 'unbind', type: 'phone' })}
      />
      <AppText testID="identity-result" style={{ color: colors.placeholder }}>
        {result || '—'}
      </AppText>
      {open?.sheet === 'bind' && <BindIdentitySheet {...sheet} />}
      {open?.sheet === 'unbind' && <UnbindIdentitySheet {...sheet} target={target} />}
    </View>
  );
}

const styles = StyleSheet.create({ samples: { gap: 10 } });
