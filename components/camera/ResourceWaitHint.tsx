import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { RESOURCE_WAIT_SECONDS } from '@/constants/camera-layout';
import { fade } from '@/constants/theme';

interface Props {
  /** When the wait began, in epoch milliseconds. */
  since: number;
  /** The text during the countdown. "{s}" is replaced by the seconds left. */
  label: string;
  /** The text after the countdown has ended. */
  longLabel: string;
}

/** A countdown for the time while the AI is busy. */
export function ResourceWaitHint({ since, label, longLabel }: Props) {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  const left = RESOURCE_WAIT_SECONDS - Math.floor((now - since) / 1000);
  return (
    <View style={styles.pill}>
      <Icon name="hourglass-half" size={12} color="#fcd34d" />
      <AppText weight="medium" style={styles.text}>
        {left > 0 ? label.replace('{s}', String(left)) : longLabel}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    maxWidth: '92%',
    marginTop: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: fade(CameraColors.amber, 0.35),
    backgroundColor: fade(CameraColors.amber, 0.14),
  },
  text: { flexShrink: 1, fontSize: 13, color: CameraColors.amberText },
});
