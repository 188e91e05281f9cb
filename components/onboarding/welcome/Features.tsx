/*
 * Lays out a column of rows, each with an icon on a tinted tile next to a title and either a line
 * of text or a set of tags. The outer component picks the colours and the translated texts, and
 * the row component only arranges them. One colour runs through a whole row: full strength for the
 * icon and the tag text, and faded for the tile and the tag backgrounds.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Circle } from 'react-native-svg';

import { PermSvgIcon } from '@/components/onboarding/finish/PermSvgIcon';
import { welcomeTexts } from '@/components/onboarding/welcome/texts';
import { AppText } from '@/components/ui/AppText';
import { LineDrawing } from '@/components/ui/LineDrawing';
import { AppFonts, fade, OnDark, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

const WHITE = '#ffffff';
const MINT = '#34d399';
const GREEN = '#22c55e';

/** The three main features of the app. */
export function Features({ gap }: { gap: number }) {
  const t = useTexts(welcomeTexts);
  // The gap comes on top of the vertical padding of the rows: a gap of 10 leaves 6 + 10 + 6 = 22
  // between the contents of two rows.
  return (
    <View style={[styles.list, { gap }]}>
      <Feature
        color={OnDark.accent}
        icon={<PermSvgIcon type="camera" color={OnDark.accent} />}
        title={t.nutrients}
        more={t.nutrientsMore}
      />
      <Feature color={MINT} icon={<Bullseye />} title={t.goals} tags={[t.balance, t.loss, t.repair]} />
      <Feature
        color={GREEN}
        icon={<PermSvgIcon type="supplement" color={GREEN} />}
        title={t.supplements}
        more={t.supplementsMore}
      />
    </View>
  );
}

/**
 * The radii step down by 3.5 each time, which keeps the spaces between the circles even. The
 * circles set no colour themselves and leave that to the drawing around them.
 */
const Bullseye = () => (
  <LineDrawing color={MINT} size={22}>
    <Circle cx={12} cy={12} r={9} />
    <Circle cx={12} cy={12} r={5.5} />
    <Circle cx={12} cy={12} r={2} />
  </LineDrawing>
);

interface FeatureProps {
  color: string;
  /**
   * Arrives already coloured. The row does not pass its own colour on, so the caller has to give
   * the same one to both.
   */
  icon: ReactNode;
  title: string;
  /**
   * Independent of the tags: a row given both shows this text first and the tags below it.
   */
  more?: string;
  /**
   * Each text is also the key of its tag, so the tags of one row must differ in every language. An
   * empty array still takes up the margin above the tags.
   */
  tags?: string[];
}

function Feature({ color, icon, title, more, tags }: FeatureProps) {
  return (
    <View style={styles.row}>
      <View style={[styles.tile, { backgroundColor: fade(color, 0.1) }]}>{icon}</View>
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

/**
 * The words take the width that the fixed tile leaves over, so a long text wraps instead of
 * pushing past the edge of the row.
 */
const styles = StyleSheet.create({
  list: { paddingTop: 15, paddingBottom: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 4, paddingVertical: 6 },
  tile: {
    width: 44,
    height: 44,
    borderRadius: Radius.control,
    alignItems: 'center',
    justifyContent: 'center',
  },
  words: { flex: 1 },
  title: { color: WHITE, fontSize: 15.5, lineHeight: 22, letterSpacing: -0.2, fontFamily: AppFonts.bold },
  more: { marginTop: 3, color: fade(WHITE, 0.6) },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 6 },
  tag: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 8 },
  tagText: { fontSize: 11, lineHeight: 15, letterSpacing: 0.2 },
});
