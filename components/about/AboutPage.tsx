/*
 * Draws the About page in layers: a fixed backdrop, the scrolling hero and cards, a shade, and the
 * title bar on top. The cards take no props; they read their texts from `ABOUT_CONTENT` by
 * language and their colours from `useLook` by theme. `Section` gives them a common frame,
 * `Tinted` the coloured chips and `Checks` the ticked lists. The hero appears with the first
 * render, and the cards follow in a deferred one.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useDeferredValue } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AIPipelineArt } from '@/components/about/art/AIPipelineArt';
import { EnergyArc } from '@/components/about/art/EnergyArc';
import { CheckIcon, MiniIcon, type MiniIconName } from '@/components/about/art/icons';
import { MissionCycleArt } from '@/components/about/art/MissionCycleArt';
import { AMBER, GREEN, paletteOf, PINK, SKY } from '@/components/about/art/palette';
import { PrivacyShieldArt } from '@/components/about/art/PrivacyShieldArt';
import { ScienceArt } from '@/components/about/art/ScienceArt';
import { SourcesNote } from '@/components/evaluation/SourcesNote';
import { AppText } from '@/components/ui/AppText';
import { IconButton } from '@/components/ui/IconButton';
import { TwoWaveMark, useWaveSweep } from '@/components/ui/TwoWaveMark';
import { ABOUT_CONTENT } from '@/constants/about-content';
import { BRAND, CARD_SHADOW, fade, Space } from '@/constants/theme';
import { useGoBack } from '@/hooks/useGoBack';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import { WEB_ADDRESS } from '@/lib/config';

/** Colours of this page in the light and the dark theme. */
const LOOK = {
  light: {
    back: ['#5a6fd6', BRAND[0], '#7d5bb5', '#9b59b6'],
    card: fade('#ffffff', 0.92),
    body: '#3f4250',
    panel: fade(BRAND[0], 0.07),
    line: '#eceef3',
    green: '#f0fdf4',
    track: '#d1fae5',
    tint: 0.1,
  },
  dark: {
    back: ['#15162b', '#1d1f38', '#171830', '#13142a'],
    card: fade('#181a20', 0.92),
    body: '#c9cbd4',
    panel: '#1f2129',
    line: '#2a2c33',
    green: '#16351f',
    track: '#234d33',
    tint: 0.15,
  },
} as const;

/**
 * Any scheme other than "dark", a missing one included, counts as light. `brand` is added here
 * because it comes from the art's palette and not from `LOOK`, so chips and drawings share one
 * colour.
 */
const useLook = () => {
  const scheme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const dark = scheme === 'dark';
  return { ...LOOK[scheme], dark, brand: paletteOf(dark).start };
};

/** The "About" page: what Zuruvuz does, how it treats data, and the sources of its numbers. */
export function AboutPage() {
  const { headerTitle } = ABOUT_CONTENT[useLanguage()];
  const t = useTexts();
  const goBack = useGoBack();
  // With reduced motion neither animation style is added, so the hero and the cards show at once
  // in their final state.
  const still = useReduceMotion();
  // Three offsets build on this inset and have to change together. With an inset of 47, the bar
  // starts at 51 and its 36-point button ends at 87, the hero's content starts at 101 and the
  // shade ends at 107.
  const { top } = useSafeAreaInsets();
  // Deferring the cards lets the page open at once.
  const ready = useDeferredValue(true, false);
  // Later children lie on top, so the shade and the bar must follow the scroll view. Both let
  // touches through to the cards, except on the bar's own children. The empty view at the end of
  // the bar is as wide as the back button and keeps the title in the middle.
  return (
    <View style={styles.page}>
      <Backdrop />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.column}>
        <Animated.View style={[styles.hero, { paddingTop: top + 54 }, !still && FADE]}>
          <View style={styles.halo} />
          <Logo />
          <AppText weight="xBold" style={styles.brand}>
            {WEB_ADDRESS}
          </AppText>
        </Animated.View>
        {ready && (
          <Animated.View style={[styles.cards, !still && RISE]}>
            <Mission />
            <Capabilities />
            <Technology />
            <Privacy />
            <Science />
            <Footer />
          </Animated.View>
        )}
      </ScrollView>
      <Shade height={top + 60} />
      <View style={[styles.bar, { top: top + 4 }]}>
        <IconButton
          icon="arrow-left"
          size={17}
          color="#ffffff"
          label={t.back}
          onPress={goBack}
          style={styles.back}
        />
        <AppText role="heading" aria-level={1} tone="onAccent" size="label" weight="bold">
          {headerTitle}
        </AppText>
        <View style={styles.back} />
      </View>
    </View>
  );
}

/**
 * The year comes from the device's clock at each render. The footer stands directly on the
 * backdrop, outside any card, and therefore uses the light `onAccent` tone in both themes.
 */
function Footer() {
  const { madeWith } = ABOUT_CONTENT[useLanguage()];
  return (
    <View style={styles.footer}>
      <View style={styles.wave}>
        <TwoWaveMark width={64} height={20} lowerOpacity={0} />
      </View>
      <AppText tone="onAccent" italic>
        {madeWith}
      </AppText>
      <AppText tone="onAccent" size="small">
        {`© ${new Date().getFullYear()} ${WEB_ADDRESS}`}
      </AppText>
    </View>
  );
}

/**
 * The fill mode "both" applies the first keyframe before the start and keeps the last one after
 * the end. `as const` keeps "both" a literal type when it is spread into the two styles below.
 */
const appear = { animationDuration: 600, animationFillMode: 'both' } as const;
const FADE = { ...appear, animationName: { from: { opacity: 0 }, to: { opacity: 1 } } };
/**
 * Starts when the cards mount, which is after the deferred render and so not necessarily together
 * with the hero's fade. The cards move up by 18 points while they appear.
 */
const RISE = {
  ...appear,
  animationName: {
    from: { opacity: 0, transform: [{ translateY: 18 }] },
    to: { opacity: 1, transform: [{ translateY: 0 }] },
  },
};

/**
 * Each disc hangs over its edge by about a third of its size, for instance 93 of 280. The heights
 * are percentages, so the discs spread over a screen of any length. `top` also serves as the React
 * key and must differ between discs.
 */
const DISCS = [
  { color: fade('#a5b4fc', 0.16), size: 280, top: '20%', right: -93 },
  { color: fade('#f472b6', 0.14), size: 240, top: '40%', left: -80 },
  { color: fade('#a78bfa', 0.13), size: 260, top: '60%', right: -87 },
  { color: fade('#a5b4fc', 0.12), size: 220, top: '82%', left: -73 },
] as const;

/**
 * Lies behind the scroll view and not inside it, so it stays in place while the cards move. The
 * four `locations` belong to the four colours of `back`; both themes need the same number. A
 * radius as large as the whole disc still gives a circle, and the container clips what hangs over
 * the edge.
 */
function Backdrop() {
  const { back } = useLook();
  return (
    <View style={styles.backdrop}>
      <LinearGradient
        colors={back}
        locations={[0, 0.3, 0.65, 1]}
        start={{ x: 0.15, y: 0 }}
        end={{ x: 0.85, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      {DISCS.map(({ color, size, ...place }) => (
        <View
          key={place.top}
          style={[
            styles.disc,
            place,
            { width: size, height: size, borderRadius: size, backgroundColor: color },
          ]}
        />
      ))}
    </View>
  );
}

/** A gradient behind the title bar, so that the title stays readable while the cards scroll under it. */
function Shade({ height }: { height: number }) {
  // The first backdrop colour is the one at the top of the page, so the shade blends in there. It
  // stays solid for 72% of its height, then fades to the same colour at zero opacity, which avoids
  // a tint of another colour on the way.
  const [color] = useLook().back;
  return (
    <LinearGradient
      colors={[color, color, fade(color, 0)]}
      locations={[0, 0.72, 1]}
      style={[styles.shade, { height }]}
    />
  );
}

/**
 * The mark is 160 wide in a box of 108, so it extends 26 points beyond the box on either side. The
 * second argument of the sweep repeats both the width and the first argument, about -0.031 in all;
 * keep these numbers in step.
 */
function Logo() {
  const sweep = useWaveSweep(5200, -160 / 5200);
  return (
    <View style={styles.logo}>
      <TwoWaveMark width={160} height={56} lowerOpacity={0.7} dashOffsets={sweep} />
    </View>
  );
}

/**
 * `color` is used twice: at full strength for the icon and faded for the chip behind it. Without
 * `art` the card has no picture panel and begins with its heading.
 */
interface SectionProps {
  icon: MiniIconName;
  color: string;
  title: string;
  art?: ReactNode;
  children: ReactNode;
}

/**
 * The frame of a card: picture, heading, then the children, spaced by the card's `gap`. The
 * heading has level 2 because the title in the bar is the page's level 1, which lets screen
 * readers move from card to card.
 */
function Section({ icon, color, title, art, children }: SectionProps) {
  const { card, panel } = useLook();
  return (
    <View style={[styles.card, { backgroundColor: card }]}>
      {art && <View style={[styles.art, { backgroundColor: panel }]}>{art}</View>}
      <View style={styles.heading}>
        <Tinted color={color} size={40}>
          <MiniIcon name={icon} color={color} />
        </Tinted>
        <AppText role="heading" aria-level={2} size="title" style={styles.fill}>
          {title}
        </AppText>
      </View>
      {children}
    </View>
  );
}

/**
 * A rounded square in a weak shade of `color`, with an opacity of 0.1 in the light theme and 0.15
 * in the dark one. The corner grows with the size: 40 gives a radius of 12, and 24 gives 7.2.
 */
function Tinted({ color, size, children }: { color: string; size: number; children: ReactNode }) {
  const { tint } = useLook();
  return (
    <View
      style={[
        styles.chip,
        { width: size, height: size, borderRadius: size * 0.3, backgroundColor: fade(color, tint) },
      ]}
    >
      {children}
    </View>
  );
}

/**
 * The drawing receives `dark` as a prop, while the card around it gets its colours from `useLook`
 * within `Section`.
 */
function Mission() {
  const { missionTitle, missionBody } = ABOUT_CONTENT[useLanguage()];
  const { body, dark } = useLook();
  return (
    <Section icon="heart" color={PINK} title={missionTitle} art={<MissionCycleArt size={232} dark={dark} />}>
      <AppText size="body" style={{ color: body }}>
        {missionBody}
      </AppText>
    </Section>
  );
}

function Capabilities() {
  const { capTitle, capItems } = ABOUT_CONTENT[useLanguage()];
  const { brand, panel } = useLook();
  // Colours go to the tiles by position, so `capItems` may have at most six entries unless this
  // list grows too. It is built here because `brand` depends on the theme.
  const colors = [GREEN, SKY, brand, PINK, AMBER, brand];
  // Tiles are 48% wide, so two fit in a row and the remaining 4% becomes the gap between them. The
  // icon is the key, so no two tiles may share one.
  return (
    <Section icon="grid" color={brand} title={capTitle}>
      <View style={styles.tiles}>
        {capItems.map(({ icon, label, sub }, index) => (
          <View key={icon} style={[styles.tile, { backgroundColor: panel }]}>
            <Tinted color={colors[index]} size={34}>
              <MiniIcon name={icon} color={colors[index]} size={19} />
            </Tinted>
            <AppText size="small" weight="semiBold">
              {label}
            </AppText>
            <AppText size="caption" tone="muted">
              {sub}
            </AppText>
          </View>
        ))}
      </View>
    </Section>
  );
}

/**
 * Numbers the steps from 1 by their position, so their order in the content is the order shown.
 * Only `below` gives a step a border width, which leaves the first one without a line above it.
 * The 80% is written in this component and not in the translated texts, so it reads the same in
 * every language; it is laid over the arc and centred there.
 */
function Technology() {
  const { techTitle, techItems, effHeadline, effLower } = ABOUT_CONTENT[useLanguage()];
  const { brand, dark, line, green, track } = useLook();
  const { accentText, successText } = useColors();
  return (
    <Section icon="chip" color={brand} title={techTitle} art={<AIPipelineArt size={282} dark={dark} />}>
      <View>
        {techItems.map(({ label, detail }, index) => (
          <View key={label} style={[styles.step, index > 0 && styles.below, { borderColor: line }]}>
            <Tinted color={brand} size={28}>
              <AppText size="small" weight="bold" style={{ color: accentText }}>
                {index + 1}
              </AppText>
            </Tinted>
            <View style={styles.fill}>
              <AppText size="body" weight="semiBold">
                {label}
              </AppText>
              <AppText size="small" tone="muted">
                {detail}
              </AppText>
            </View>
          </View>
        ))}
      </View>
      <View style={[styles.energy, { backgroundColor: green }]}>
        <View>
          <EnergyArc accent={GREEN} track={track} />
          <View style={styles.figure}>
            <AppText weight="xBold" style={{ color: successText }}>
              80%
            </AppText>
            <AppText size="caption" style={{ color: successText }}>
              ↓
            </AppText>
          </View>
        </View>
        <View style={styles.fill}>
          <AppText size="label">{effHeadline}</AppText>
          <AppText size="small" tone="muted">
            {effLower}
          </AppText>
        </View>
      </View>
    </Section>
  );
}

/**
 * The list uses the same green as the heading's chip. `GREEN` is a constant for both themes; only
 * the strength of the tint behind it changes.
 */
function Privacy() {
  const { privTitle, privItems } = ABOUT_CONTENT[useLanguage()];
  const { dark } = useLook();
  return (
    <Section icon="shield" color={GREEN} title={privTitle} art={<PrivacyShieldArt size={176} dark={dark} />}>
      <Checks items={privItems} color={GREEN} />
    </Section>
  );
}

/**
 * The remark about the science stands in a panel of its own below the list, and the sources close
 * the card.
 */
function Science() {
  const { sciTitle, sciItems, sciNote } = ABOUT_CONTENT[useLanguage()];
  const { dark, panel } = useLook();
  return (
    <Section icon="flask" color={SKY} title={sciTitle} art={<ScienceArt size={176} dark={dark} />}>
      <Checks items={sciItems} color={SKY} />
      <View style={[styles.note, { backgroundColor: panel }]}>
        <AppText size="caption" tone="muted" italic>
          {sciNote}
        </AppText>
      </View>
      <SourcesNote variant="card" />
    </Section>
  );
}

/**
 * The roles let screen readers announce a list and its items. The text is the key, so a list must
 * not contain the same sentence twice. `fill` makes a long text wrap beside its chip, and the
 * small top padding brings its first line level with the tick.
 */
function Checks({ items, color }: { items: string[]; color: string }) {
  const { body } = useLook();
  return (
    <View role="list" style={styles.checks}>
      {items.map((text) => (
        <View key={text} role="listitem" style={styles.check}>
          <Tinted color={color} size={24}>
            <CheckIcon color={color} />
          </Tinted>
          <AppText size="small" style={[styles.fill, styles.checkText, { color: body }]}>
            {text}
          </AppText>
        </View>
      ))}
    </View>
  );
}

/**
 * Holds what is the same in both themes; colours that depend on the theme are added inline from
 * `useLook`. `art` clips its content so that drawings keep to the rounded corners.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  fill: { flex: 1 },
  backdrop: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  disc: { position: 'absolute' },
  column: { paddingBottom: 48 },
  hero: { alignItems: 'center', paddingBottom: Space.xl },
  halo: {
    position: 'absolute',
    top: 40,
    left: '14%',
    width: 170,
    height: 170,
    borderRadius: 85,
    backgroundColor: fade('#a5b4fc', 0.14),
  },
  logo: { width: 108, height: 108, alignItems: 'center', justifyContent: 'center' },
  brand: { fontSize: 27, lineHeight: 36, letterSpacing: 0.6, color: '#ffffff' },
  cards: { paddingHorizontal: 16, gap: 16 },
  card: { borderRadius: 22, padding: 18, gap: 14, boxShadow: CARD_SHADOW },
  art: { alignItems: 'center', paddingVertical: 10, borderRadius: 16, overflow: 'hidden' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  chip: { alignItems: 'center', justifyContent: 'center' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  tile: { width: '48%', padding: 12, gap: 5, borderRadius: 14 },
  step: { flexDirection: 'row', gap: Space.m, paddingVertical: 12 },
  below: { borderTopWidth: StyleSheet.hairlineWidth },
  energy: { flexDirection: 'row', alignItems: 'center', gap: Space.l, padding: 12, borderRadius: 16 },
  figure: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  checks: { gap: 12 },
  check: { flexDirection: 'row', gap: 10 },
  checkText: { paddingTop: 2 },
  note: { padding: 12, borderRadius: 12 },
  footer: { alignItems: 'center', gap: 6, paddingTop: Space.l },
  wave: { opacity: 0.55 },
  shade: { position: 'absolute', left: 0, right: 0, top: 0, pointerEvents: 'none' },
  bar: {
    position: 'absolute',
    left: 12,
    right: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  back: { width: 36, height: 36 },
});
