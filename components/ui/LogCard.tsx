import { type ReactNode, type Ref, useEffect, useState } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';

import { BackPicture } from '@/components/ui/BackPicture';
import { Card, CardHeader } from '@/components/ui/Card';
import type { Info } from '@/components/ui/Explanation';
import { IconButton } from '@/components/ui/IconButton';
import { Pulse } from '@/components/ui/Pulse';
import { Space } from '@/constants/theme';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';

interface Props {
  title: string;
  info: Info;
  /** Shown behind the whole card */
  picture: ImageSourcePropType;
  /** The cog button and what it opens */
  settings?: { label: string; onPress: () => void };
  collapsed: boolean;
  onToggleCollapse: () => void;
  /** How many reminders have led to this card. Each makes its edge pulse. */
  reminders: number;
  anchorRef?: Ref<View>;
  children: ReactNode;
}

/**
 * A card of the home screen on which something is logged. It starts collapsed, so at first only its header is rendered.
 * The rest is mounted when the card opens or the app's start is over.
 */
export function LogCard(props: Props) {
  const { title, info, picture, settings, collapsed, onToggleCollapse, reminders, anchorRef, children } =
    props;
  const [complete, setComplete] = useState(false);
  if (!collapsed && !complete) setComplete(true);
  useEffect(() => scheduleStartupTask(() => setComplete(true), 'log card'), []);

  return (
    <View ref={anchorRef} collapsable={false}>
      <Card flush>
        {complete && <BackPicture picture={picture} collapsed={collapsed} />}
        <CardHeader
          title={title}
          info={info}
          right={settings && <IconButton icon="cog" size={15} {...settings} />}
          expanded={!collapsed}
          onToggle={onToggleCollapse}
          style={styles.header}
        />
        {complete && children}
      </Card>
      {reminders > 0 && <Pulse key={reminders} />}
    </View>
  );
}

const styles = StyleSheet.create({ header: { paddingHorizontal: Space.l, paddingVertical: Space.s } });
