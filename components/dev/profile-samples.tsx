/*
 * Places the pregnancy form on a page with two buttons for the app icon and shortcut guide sheets.
 * The form hands its changes to `save` from useSaves, while the sheets depend only on local state.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppIconSheet } from '@/components/iphone/AppIconSheet';
import { PregnancySection } from '@/components/profile/PregnancySection';
import { SaveNotices, useSaves } from '@/components/profile/SaveNotices';
import { SiriGuideSheet } from '@/components/iphone/SiriGuideSheet';
import { Button } from '@/components/ui/Button';

/** Views that cannot be opened from the app on Android. The form changes the signed-in account. */
export function ProfileSamples() {
  return (
    <SaveNotices>
      <Samples />
    </SaveNotices>
  );
}

/**
 * Kept apart from ProfileSamples so that useSaves runs beneath SaveNotices in the tree; a
 * component cannot use a provider that it renders itself.
 */
function Samples() {
  const { save } = useSaves();
  // Null closes both sheets, which stay mounted.
  const [open, setOpen] = useState<'icon' | 'guide' | null>(null);
  const close = () => setOpen(null);
  return (
    <View style={styles.samples}>
      <PregnancySection onUpdate={save} />
      <Button kind="outline" label="App icon" onPress={() => setOpen('icon')} />
      <Button kind="outline" label="Shortcut guide" onPress={() => setOpen('guide')} />
      <AppIconSheet visible={open === 'icon'} onClose={close} />
      <SiriGuideSheet visible={open === 'guide'} onClose={close} />
    </View>
  );
}

const styles = StyleSheet.create({ samples: { gap: 10 } });
