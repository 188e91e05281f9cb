/*
 * Shows a card over a dimmed backdrop with numbered explanations, a list of references and a
 * disclaimer. The outer component handles the overlay, while the inner one gathers the texts,
 * colours and nutrition rules and lays them out. Only the middle part scrolls, so the header and
 * the button stay in reach however long the text is. Visibility belongs to the parent: the
 * overlay, the close button and the confirm button all just call `onClose`.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { methodNotes, methodTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { HeaderButton } from '@/components/ui/IconButton';
import { Backdrop, Overlay } from '@/components/ui/Overlay';
import { texts as sharedTexts } from '@/components/ui/texts';
import type { NutritionRules } from '@/constants/nutrition-rules';
import { AppFonts, fade, Radius } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { getNutritionRules } from '@/lib/nutrition/rules';

interface Props {
  visible: boolean;
  /**
   * Names the references to list, in the order given. Each one is also a React key, so a topic
   * should appear only once.
   */
  topics: (keyof NutritionRules['references'])[];
  onClose: () => void;
}

/**
 * The order here sets the numbers on screen, from 1 to 4. Each name is looked up both in the
 * sheet's texts for the heading and in `methodology` for the body, so a new section needs an entry
 * in both. An entry in `methodNotes` is optional and adds a second paragraph.
 */
const SECTIONS = ['baseline', 'conditions', 'combined', 'pregnancy'] as const;

/** Explains where the targets come from. A tap beside the card does not close it, because there is much to read. */
export function MethodSheet({ visible, topics, onClose }: Props) {
  const { title } = useTexts(methodTexts);
  return (
    <Overlay visible={visible} onClose={onClose} label={title} fade>
      <Backdrop color="rgba(0,0,0,0.45)" />
      <View style={styles.center}>
        <Content topics={topics} onClose={onClose} />
      </View>
    </Overlay>
  );
}

/**
 * Takes everything but the visibility, which concerns only the overlay around it.
 */
function Content({ topics, onClose }: Omit<Props, 'visible'>) {
  const t = useTexts(methodTexts);
  const { close } = useTexts(sharedTexts);
  const c = useTokens();
  const language = useLanguage();
  // A plain call, not a hook: the rules are read on each render, but a change in them does not
  // cause one.
  const { references, methodology } = getNutritionRules();
  // Caps the card at 82% of the window, so 656 of 800 points. The hook renders again when the
  // window changes, for example on rotation.
  const maxHeight = useWindowDimensions().height * 0.82;
  return (
    <View style={[styles.card, { backgroundColor: c.surface, maxHeight }]}>
      <View style={styles.header}>
        <AppText role="heading" style={[styles.title, { color: c.text }]}>
          {t.title}
        </AppText>
        <HeaderButton icon="times" label={close} onPress={onClose} />
      </View>
      <ScrollView style={styles.shrink} contentContainerStyle={styles.body}>
        {SECTIONS.map((section, index) => (
          <View key={section} style={styles.section}>
            <AppText style={[styles.number, { color: c.accentText }]}>{index + 1}</AppText>
            <View style={styles.words}>
              <AppText style={[styles.heading, { color: c.text }]}>{t[section]}</AppText>
              <AppText style={[styles.text, { color: c.sub }]}>{methodology[section][language]}</AppText>
              {methodNotes[section] && (
                <AppText style={[styles.text, { color: c.sub }]}>{methodNotes[section][language]}</AppText>
              )}
            </View>
          </View>
        ))}
        <AppText style={[styles.heading, { color: c.text }]}>{t.standards}</AppText>
        {topics.map((topic) => (
          <AppText key={topic} style={[styles.text, { color: c.sub }]}>
            {`• ${references[topic][language]}`}
          </AppText>
        ))}
        <AppText style={[styles.disclaimer, { color: c.sub }]}>{methodology.disclaimer[language]}</AppText>
      </ScrollView>
      <Button label={t.gotIt} onPress={onClose} style={styles.button} />
    </View>
  );
}

/**
 * The centring view covers the whole backdrop. With `box-none` it takes no touches itself, while
 * the card inside it still does. `shrink` lets the scroll view give up height when the card
 * reaches its maximum; otherwise the button below would be pushed out and clipped. The number's
 * line height equals its height, which centres the digit in the circle.
 */
const styles = StyleSheet.create({
  center: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    pointerEvents: 'box-none',
  },
  card: { width: '100%', maxWidth: 420, borderRadius: Radius.dialog, overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, paddingLeft: 20 },
  title: { flex: 1, fontSize: 17, lineHeight: 23, fontFamily: AppFonts.bold },
  shrink: { flexShrink: 1 },
  body: { gap: 12, paddingHorizontal: 20, paddingBottom: 8 },
  section: { flexDirection: 'row', gap: 12 },
  number: {
    width: 24,
    height: 24,
    borderRadius: 12,
    overflow: 'hidden',
    fontSize: 13,
    lineHeight: 24,
    textAlign: 'center',
    fontFamily: AppFonts.bold,
    backgroundColor: fade(ACCENT, 0.12),
  },
  words: { flex: 1, gap: 2 },
  heading: { fontSize: 14, lineHeight: 22, fontFamily: AppFonts.bold },
  text: { fontSize: 13, lineHeight: 20 },
  disclaimer: {
    padding: 12,
    borderRadius: Radius.row,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
    backgroundColor: fade(ACCENT, 0.08),
  },
  button: { marginHorizontal: 20, marginTop: 12, marginBottom: 20 },
});
