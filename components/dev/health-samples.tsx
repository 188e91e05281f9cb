import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { healthRecords } from '@/components/dev/health-week';
import { HealthDataCard } from '@/components/health/HealthDataCard';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { NO_HEALTH_DATA } from '@/lib/health/health-data';
import { kv } from '@/lib/kv';

const fill = () => kv.setJson('health_store', { status: 3, records: healthRecords(new Date()) });

/** The states of home's card, and a health store for browsers, which have none. */
export function HealthSamples() {
  const [filled, setFilled] = useState(false);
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
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 12 } });
