/*
 * Shows the email and phone of the signed-in account above four buttons that open the sheet for
 * binding or unbinding one of them. A pressed sample is stored whole in `open`: its action picks
 * the sheet and its type is passed on. Closing sets `open` to null, which unmounts the sheet,
 * while the value from the last success stays below the buttons.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BindIdentitySheet } from '@/components/auth/BindIdentitySheet';
import { UnbindIdentitySheet } from '@/components/auth/UnbindIdentitySheet';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { useAuthContext } from '@/hooks/useAuth';
import type { IdentityType } from '@/lib/auth/types';

const samples = [
  { action: 'bind', type: 'email', label: 'Bind email' },
  { action: 'bind', type: 'phone', label: 'Bind phone' },
  { action: 'unbind', type: 'email', label: 'Unbind email' },
  { action: 'unbind', type: 'phone', label: 'Unbind phone' },
] as const;

/** Samples of the sheets for binding and unbinding. They really change the signed-in account. */
export function IdentitySamples() {
  const { user } = useAuthContext();
  const [open, setOpen] = useState<{ action: 'bind' | 'unbind'; type: IdentityType } | null>(null);
  const [result, setResult] = useState('—');
  const onClose = () => setOpen(null);
  // Only the unbind sheet uses this. A phone gets a plus sign in front, so 4479 would read +4479,
  // and a missing email becomes an empty string.
  const target = open?.type === 'phone' ? `+${user?.phone}` : (user?.email ?? '');
  return (
    <View style={styles.samples}>
      <AppText>{[user?.email, user?.phone].filter(Boolean).join(', ') || '—'}</AppText>
      {samples.map((sample) => (
        <Button key={sample.label} kind="outline" label={sample.label} onPress={() => setOpen(sample)} />
      ))}
      <AppText testID="identity-result" tone="muted">
        {result}
      </AppText>
      {open?.action === 'bind' && (
        <BindIdentitySheet visible type={open.type} onClose={onClose} onSuccess={setResult} />
      )}
      {open?.action === 'unbind' && (
        <UnbindIdentitySheet
          visible
          type={open.type}
          target={target}
          onClose={onClose}
          onSuccess={setResult}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ samples: { gap: 10 } });
