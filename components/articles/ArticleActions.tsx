/*
 * Shows three equally wide buttons, of which two toggle and one calls the parent. The two toggles
 * keep independent booleans in the component, and each boolean drives the icon, label, colour and
 * pressed state together, so these cannot disagree. Sharing is left entirely to onShare.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** The bar below an article. "Like" and "Save" are not stored: they are lost when the page closes. */
export function ArticleActions({ onShare }: { onShare: () => void }) {
  const t = useTexts();
  const { card, border } = useColors();
  const [liked, setLiked] = useState(false);
  const [saved, setSaved] = useState(false);
  return (
    <View style={[styles.bar, { backgroundColor: card, borderColor: border }]}>
      <Action
        icon={liked ? 'heart' : 'heart-o'}
        label={liked ? t.liked : t.like}
        color={liked ? '#ef4444' : undefined}
        on={liked}
        onPress={() => setLiked(!liked)}
      />
      <Action icon="share-alt" label={t.share} onPress={onShare} />
      <Action
        icon={saved ? 'bookmark' : 'bookmark-o'}
        label={saved ? t.bookmarked : t.bookmark}
        color={saved ? '#f59e0b' : undefined}
        on={saved}
        onPress={() => setSaved(!saved)}
      />
    </View>
  );
}

interface ActionProps {
  icon: IconName;
  label: string;
  /**
   * Left undefined while a toggle is off, which makes Action fall back to the theme's icon colour.
   */
  color?: string;
  /** Whether a toggle button is on. Undefined for a plain button. */
  on?: boolean;
  onPress: () => void;
}

/**
 * Passes on straight to aria-pressed. Undefined and false differ here: false announces a toggle
 * that is off, while undefined leaves the attribute out, as the share button needs.
 */
function Action({ icon, label, color, on, onPress }: ActionProps) {
  const colors = useColors();
  return (
    <Pressable
      role="button"
      aria-pressed={on}
      onPress={onPress}
      style={({ pressed }) => [styles.action, pressed && styles.pressed]}
    >
      <Icon name={icon} size={20} color={color ?? colors.icon} />
      <AppText size="caption" tone="muted">
        {label}
      </AppText>
    </Pressable>
  );
}

/**
 * The flex of 1 on an action shares the width equally, so a label that changes length on toggling
 * does not shift its neighbours.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  action: { flex: 1, alignItems: 'center', gap: 3, paddingVertical: 10 },
  pressed: { opacity: 0.6 },
});
