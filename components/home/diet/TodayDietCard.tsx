/*
 * Frames today's meals as a card on the home screen, with a link to the meal manager in its
 * header. The content is a separate module loaded through a dynamic import, so the card and its
 * title do not wait for it. Callbacks and the user's id pass straight through to that content.
 */
import { useRouter } from 'expo-router';
import type { Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { DietDayProps } from '@/components/home/diet/DietDay';
import { LoadingTiles } from '@/components/home/diet/LoadingTiles';
import { AppText } from '@/components/ui/AppText';
import { Reach } from '@/components/ui/Reach';
import { Card, CardHeader } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { lazyView } from '@/components/ui/lazyView';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/**
 * DietDay shows the same LoadingTiles while its rows are missing, so the change from loading code
 * to loading data is not visible. The import of its props above is a type only and does not pull
 * the module in.
 */
const DietDay = lazyView<DietDayProps>(
  async () => (await import('@/components/home/diet/DietDay')).DietDay,
  LoadingTiles,
);

interface Props {
  userId: string | null;
  anchorRef: Ref<View>;
  /** Called when the card has grown by the details of a meal. */
  onOpened: () => void;
}

/** What was eaten and drunk today. */
export function TodayDietCard({ userId, anchorRef, onOpened }: Props) {
  const t = useTexts();
  const { tint } = useColors();
  const router = useRouter();
  // Without a user there is no card, and anchorRef has no view to point at.
  if (!userId) return null;
  return (
    <Card ref={anchorRef} flush>
      <CardHeader
        title={t.todayDietTitle}
        right={
          <Pressable
            role="link"
            hitSlop={{ top: 14, bottom: 14, left: 8, right: 8 }}
            onPress={() => router.push('/meal-manager')}
            style={({ pressed }) => [styles.link, pressed && styles.pressed]}
          >
            <Reach x={8} y={14} />
            <AppText tone="accent" size="caption" weight="medium">
              {t.dietManageLink}
            </AppText>
            <Icon name="angle-right" size={14} color={tint} />
          </Pressable>
        }
        style={styles.header}
      />
      <DietDay userId={userId} onOpened={onOpened} />
    </Card>
  );
}

const styles = StyleSheet.create({
  header: { padding: Space.l, paddingBottom: Space.m },
  link: { flexDirection: 'row', alignItems: 'center', gap: Space.xs },
  pressed: { opacity: 0.6 },
});
