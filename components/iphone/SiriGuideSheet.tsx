/*
 * Shows what can be said to Siri: a card for each command, then further entries, a note on AI and
 * some tips. The lists come from static data that carries its texts per language, while headings
 * and buttons come from `useTexts`. Each card fills the user's unit of water into its phrases
 * before showing them.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { COMMANDS, MORE, type SiriGuideCommand, TIPS } from '@/components/iphone/siri-commands';
import { texts } from '@/components/iphone/texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { SheetBody } from '@/components/ui/SheetBody';
import { TwoWaveMark } from '@/components/ui/TwoWaveMark';
import { fmt } from '@/constants/i18n';
import { BRAND, fade, Radius, Space, Status } from '@/constants/theme';
import { useWaterUnit } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/**
 * Marks what belongs to speaking: the bolt of direct commands and, at 12% strength, the bubble
 * behind the main phrase.
 */
const SKY = '#0ea5e9';
const VIOLET = '#8b5cf6';

/** Explains the voice shortcuts. Android has none. */
export function SiriGuideSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  // `t` is already in the current language. The entries of `MORE` and `TIPS` hold all their
  // languages, so they are read with `locale`.
  const t = useTexts(texts);
  const locale = useLanguage();
  const { height } = useWindowDimensions();
  // Entries of `MORE` are keyed by their icon and tips by their English text, whatever the
  // language. Two entries with the same icon, or two equal English tips, would clash as React
  // keys.
  return (
    <BottomSheet visible={visible} onClose={onClose} label={t.title}>
      <SheetBody style={{ maxHeight: height * 0.9 }}>
        <BottomSheetScrollView contentContainerStyle={styles.content}>
          <View style={styles.line}>
            <BrandGradient diagonal colors={BRAND} style={styles.mark}>
              <TwoWaveMark bold width={30} height={20} />
            </BrandGradient>
            <View style={styles.words}>
              <AppText role="heading" size="title">
                {t.title}
              </AppText>
              <AppText size="small" tone="muted">
                {t.lead}
              </AppText>
            </View>
          </View>
          <Title>{t.sayTitle}</Title>
          {COMMANDS.map((command) => (
            <Command key={command.key} command={command} />
          ))}
          <Title>{t.moreTitle}</Title>
          <Box>
            {MORE.map(({ icon, label, text }) => (
              <Line key={icon} icon={icon}>
                <AppText weight="semiBold">{label[locale]}</AppText>
                {'\u3000'}
                {text[locale]}
              </Line>
            ))}
          </Box>
          <Box icon="magic" color={VIOLET} title={t.aiTitle}>
            <AppText size="small">{t.aiBody}</AppText>
          </Box>
          <Box icon="lightbulb-o" color={Status.attention} title={t.tipsTitle}>
            {TIPS.map((tip) => (
              <Line key={tip.en} icon="check">
                {tip[locale]}
              </Line>
            ))}
          </Box>
        </BottomSheetScrollView>
        <Button large label={t.ok} onPress={onClose} style={styles.ok} />
      </SheetBody>
    </BottomSheet>
  );
}

/**
 * Serves both the sections of the sheet and the boxes, so that all these headings look alike and
 * are announced as headings.
 */
function Title({ children }: { children: string }) {
  return (
    <AppText role="heading" size="label">
      {children}
    </AppText>
  );
}

/**
 * The heading appears only when both `icon` and `title` are given, and `color` affects nothing but
 * its icon. The box with the `MORE` entries passes neither, as its title stands above it.
 */
function Box(props: { icon?: IconName; color?: string; title?: string; children: ReactNode }) {
  const { icon, color, title, children } = props;
  const { inputBackground } = useColors();
  return (
    <View style={[styles.box, { backgroundColor: inputBackground }]}>
      {icon && title && (
        <View style={styles.line}>
          <Icon name={icon} color={color} />
          <Title>{title}</Title>
        </View>
      )}
      {children}
    </View>
  );
}

/**
 * The icon has a fixed width of 18, so the texts of all entries start at the same place although
 * the glyphs differ in width. The children are rendered inside an `AppText` and should be text.
 */
function Line({ icon, children }: { icon: IconName; children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={styles.entry}>
      <Icon name={icon} size={14} color={colors.icon} style={styles.entryIcon} />
      <AppText size="small" style={styles.words}>
        {children}
      </AppText>
    </View>
  );
}

/**
 * One card: the first phrase appears in a bubble as something to say after the greeting, and the
 * other phrases follow as small chips. Without other phrases the row of chips is left out, so it
 * adds no empty gap.
 */
function Command({ command }: { command: SiriGuideCommand }) {
  // The gradient colours of the command are renamed to `shades`, because `colors` below means
  // those of the theme.
  const { icon, colors: shades, direct, title, what, phrases } = command;
  const t = useTexts(texts);
  const locale = useLanguage();
  const colors = useColors();
  // Only 'oz' selects the amount in ounces. Other units use the general one.
  const amt = useWaterUnit() === 'oz' ? t.amountInOunces : t.amount;
  // The description and the phrases go through the same function, so the amounts in one card
  // agree.
  const fill = (text: string) => fmt(text, { amt, range: t.range });
  // Each language needs at least one phrase, since the English case calls `charAt` on the first.
  // There 'Log water' becomes 'log water', while other languages keep the phrase as it is. The
  // remaining phrases are also the keys of their chips, so they must still differ after filling.
  const [first, ...others] = phrases[locale].map(fill);
  // The phrase follows "Hey Siri, ", so it begins with a small letter.
  const spoken = locale === 'en' ? first.charAt(0).toLowerCase() + first.slice(1) : first;
  // In the bubble the greeting and the phrase are parts of one text, so they wrap together.
  // Nothing is put between them, so `t.heySiri` has to end with its own comma and space.
  return (
    <View style={[styles.command, { borderColor: colors.border, backgroundColor: colors.card }]}>
      <View style={styles.line}>
        <BrandGradient diagonal colors={shades} style={styles.icon}>
          <Icon name={icon} color={colors.onAccent} />
        </BrandGradient>
        <View style={styles.words}>
          <AppText size="label">{title[locale]}</AppText>
          {direct && (
            <AppText size="caption" tone="muted">
              <Icon name="bolt" size={11} color={SKY} /> {t.directTag}
            </AppText>
          )}
        </View>
      </View>
      <AppText size="small" tone="muted">
        {fill(what[locale])}
      </AppText>
      <View style={[styles.bubble, { backgroundColor: fade(SKY, 0.12) }]}>
        <AppText size="body">
          <AppText weight="semiBold" tone="accent">
            {t.heySiri}
          </AppText>
          {spoken}
        </AppText>
      </View>
      {others.length > 0 && (
        <View style={styles.phrases}>
          {others.map((phrase) => (
            <View key={phrase} style={[styles.phrase, { backgroundColor: colors.inputBackground }]}>
              <AppText size="caption">{phrase}</AppText>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * The nearly square top left corner of `bubble` makes it look like speech. `phrases` wraps, so
 * chips that do not fit move to the next row.
 */
const styles = StyleSheet.create({
  content: { gap: Space.m, paddingBottom: Space.l },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  mark: { width: 52, height: 52, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
  box: { gap: Space.m, padding: Space.l, borderRadius: Radius.card },
  entry: { flexDirection: 'row', gap: Space.m },
  entryIcon: { width: 18, marginTop: 2 },
  command: { gap: Space.m, padding: Space.l, borderWidth: 1, borderRadius: Radius.card },
  icon: { width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  bubble: { padding: Space.m, borderRadius: Radius.row, borderTopLeftRadius: 4 },
  phrases: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s },
  phrase: { paddingHorizontal: 10, paddingVertical: 5, borderRadius: Radius.row },
  ok: { marginTop: Space.s },
});
