/*
 * Shows the health card in three permission states without any data, and opens the guide and the
 * notices on demand. A button writes a generated week of records into the key-value store, and a
 * line then asks for a reload. The cards get fixed props, so filling the store doesn't change
 * them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { healthRecords } from '@/components/dev/health-week';
import {
  HealthContinuePromptNotice,
  type HealthNoticeMode,
} from '@/components/iphone/HealthContinuePromptNotice';
import { HealthDataCard } from '@/components/health/HealthDataCard';
import { HealthGuideModal } from '@/components/iphone/HealthGuideModal';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { NO_HEALTH_DATA } from '@/lib/health/health-data';
import { kv } from '@/lib/kv';

/**
 * The records are generated at the press and not when the module loads, so they run up to that
 * moment.
 */
const fill = () => kv.setJson('health_store', { status: 3, records: healthRecords(new Date()) });

/** The states of the health card on the home screen, and a button that fills the browser's simulated health store. */
export function HealthSamples() {
  const [filled, setFilled] = useState(false);
  // One value for the guide and all notices, so no two of them can be open together. Each compares
  // it with its own name, and null closes whichever is open.
  const [open, setOpen] = useState<HealthNoticeMode | 'guide' | null>(null);
  const close = () => setOpen(null);
  return (
    <View style={styles.column}>
      <Button
        kind="outline"
        label="Fill the health store with a week"
        onPress={() => {
          fill();
          setFilled(true);
        }}
      />
      {filled && <AppText size="small">Reload the app: home now offers to connect it.</AppText>}
      <HealthDataCard
        status="not_requested"
        data={NO_HEALTH_DATA}
        onConnect={() => {}}
        profileWeight={null}
      />
      <HealthDataCard status="denied" data={NO_HEALTH_DATA} onConnect={() => {}} profileWeight={null} />
      <HealthDataCard status="authorized" data={NO_HEALTH_DATA} onConnect={() => {}} profileWeight={70} />
      <View style={styles.row}>
        <Button small kind="outline" label="Access guide" onPress={() => setOpen('guide')} />
        {NOTICES.map((mode) => (
          <Button key={mode} small kind="outline" label={`Notice: ${mode}`} onPress={() => setOpen(mode)} />
        ))}
      </View>
      <HealthGuideModal visible={open === 'guide'} onClose={close} />
      {NOTICES.map((mode) => (
        <HealthContinuePromptNotice key={mode} mode={mode} visible={open === mode} onDone={close} />
      ))}
    </View>
  );
}
/**
 * Drives both the buttons and the notices, so a mode added here gets both. It may stand below the
 * component because it is read during rendering, after the whole module has run.
 */
const NOTICES: HealthNoticeMode[] = ['preview', 'reenable', 'bgrefresh'];

const styles = StyleSheet.create({
  column: { gap: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
});
