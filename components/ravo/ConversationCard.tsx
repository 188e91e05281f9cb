import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';

import { RavoColors } from '@/components/ravo/look';
import { Radius } from '@/constants/theme';

/** The frame of the cards that offer to record a food or confirm that it was recorded. */
export function ConversationCard({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return (
    <Animated.View entering={FadeInDown.duration(200)} style={[styles.card, style]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginHorizontal: 14,
    marginBottom: 6,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: Radius.control,
    borderColor: RavoColors.cardBorder,
    backgroundColor: RavoColors.card,
  },
});
