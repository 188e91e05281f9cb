import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Circle, Path } from 'react-native-svg';

import { LineDrawing } from '@/components/onboarding/icons';
import { welcomeTexts } from '@/components/onboarding/welcome/texts';
import { AppText } from '@/components/ui/AppText';
import { AppFonts, fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

const WHITE = '#ffffff';

/** What people get, in three lines. */
export function Features({ gap }: { gap: number }) {
  const t = useTexts(welcomeTexts);
  return (
    <View style={[styles.list, { gap }]}>
      <Feature color="#818cf8" title={t.nutrients} more={t.nutrientsMore}>
        <Path d="M3 8.5A2 2 0 0 1 5 6.5H7.5L9 4H15L16.5 6.5H19A2 2 0 0 1 21 8.5V18A2 2 0 0 1 19 20H5A2 2 0 0 1 3 18V8.5Z" />
        <Circle cx={12} cy={13} r={3.8} />
      </Feature>
      <Feature color="#34d399" title={t.goals} tags={[t.balance, t.loss, t.repair]}>
        <Circle cx={12} cy={12} r={9} />
        <Circle cx={12} cy={12} r={5.5} />
        <Circle cx={12} cy={12} r={2} />
      </Feature>
      <Feature color="#22c55e" title={t.supplements} more={t.supplementsMore}>
        <Path d="M4.4 12.4L12.4 4.4A5 5 0 0 1 19.6 11.6L11.6 19.6A5 5 0 0 1 4.4 12.4Z" />
        <Path d="M8.4 8.4L15.6 15.6" />
      </Feature>
    </View>
  );
}

interface FeatureProps {
  color: string;
  title: string;
  more?: string;
  tags?: string[];
  /** The shapes of its icon. */
  children: ReactNode;
}

function Feature({ color, title, more, tags, children }: FeatureProps) {
  return (
    <View style={styles.row}>
      <View style={[styles.tile, { backgroundColor: fade(color, 0.1) }]}>
        <LineDrawing color={color} size={22}>
          {children}
        </LineDrawing>
      </View>
      <View style={styles.words}>
        <AppText style={styles.title}>{title}</AppText>
        {more && (
          <AppText size="small" style={styles.more}>
            {more}
          </AppText>
        )}
        {tags && (
          <View style={styles.tags}>
            {tags.map((tag) => (
              <View key={tag} style={[styles.tag, { backgroundColor: fade(color, 0.13) }]}>
                <AppText weight="bold" style={[styles.tagText, { color }]}>
                  {tag}
                </AppText>
              </View>
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingTop: 15, paddingBottom: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 4, paddingVertical: 6 },
  tile: { width: 44, height: 44, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
  title: { color: WHITE, fontSize: 15.5, lineHeight: 22, letterSpacing: -0.2, fontFamily: AppFonts.bold },
  more: { marginTop: 3, color: fade(WHITE, 0.6) },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 6 },
  tag: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 8 },
  tagText: { fontSize: 11, lineHeight: 15, letterSpacing: 0.2 },
});
