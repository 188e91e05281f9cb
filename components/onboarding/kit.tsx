import { createContext, type ReactNode, use } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { DismissKeyboardView } from '@/components/auth/DismissKeyboardView';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { AppFonts, fade, Radius } from '@/constants/theme';
import { useArrival } from '@/hooks/useArrival';
import { TextLimit } from '@/hooks/useTextScale';
import { useColorScheme } from '@/hooks/useTheme';

/** Colour of selections and icons. Text has the palette's `accentText` instead. */
export const ACCENT = '#0ea5e9';
/** Background of the welcome page, which is dark in both themes. */
export const WELCOME_GROUND = '#06030f';

const LIGHT = {
  bg: '#FAFAF8',
  surface: '#FFFFFF',
  surfaceAlt: '#F4F0EB',
  soft: 'rgba(0,0,0,0.025)',
  border: '#E8E4DF',
  text: '#1A1A1A',
  sub: '#6B6B6B',
  /** Dark enough for text, even on a card tinted with the accent. */
  accentText: '#0872a4',
  selBg: '#f0fdf4',
  selBorder: '#22c55e',
  selSurface: '#ECF8FD',
  /** Spread into the style of a card. */
  cardShadow: { boxShadow: '0 2px 10px rgba(0,0,0,0.04)' },
};

const DARK: Tokens = {
  bg: '#0A0A0A',
  surface: '#1A1A1A',
  surfaceAlt: '#161616',
  soft: 'rgba(255,255,255,0.04)',
  border: '#2A2A2A',
  text: '#FFFFFF',
  sub: 'rgba(255,255,255,0.5)',
  accentText: ACCENT,
  selBg: '#0f2b1a',
  selBorder: '#22c55e',
  selSurface: '#19252A',
  cardShadow: { boxShadow: '0 2px 10px rgba(0,0,0,0.25)' },
};

export type Tokens = typeof LIGHT;

/** The palette of the set-up, which has colours of its own. */
export const tokens = (isDark: boolean): Tokens => (isDark ? DARK : LIGHT);
export const useTokens = (): Tokens => tokens(useColorScheme() === 'dark');

const channels = (hex: string): number[] => {
  const digits = hex.replace('#', '');
  const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  return [0, 2, 4].map((at) => parseInt(full.slice(at, at + 2), 16));
};

/** The opaque colour that results when `a` covers `b` with an opacity of `strength`, from 0 to 1. */
export function blendOpaque(a: string, strength: number, b: string): string {
  const below = channels(b);
  const mixed = channels(a).map((value, i) => Math.round(below[i] + (value - below[i]) * strength));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

/** True for a page that the user has reached from another one. Its title then takes the focus. */
export const TitleArrives = createContext(false);

interface TitleProps {
  title: string;
  subtitle?: string;
  /** Colour of the title. By default it has the palette's text colour. */
  color?: string;
}

export function PageTitle({ title, subtitle, color }: TitleProps) {
  const t = useTokens();
  return (
    <View>
      {/* The title is large already, and long words would not fit in larger text. */}
      <TextLimit max={1.1}>
        <AppText
          ref={useArrival(use(TitleArrives))}
          role="heading"
          balanced
          style={[styles.title, { color: color ?? t.text }]}
        >
          {title}
        </AppText>
      </TextLimit>
      {subtitle && (
        <AppText balanced style={[styles.subtitle, { color: t.sub }]}>
          {subtitle}
        </AppText>
      )}
    </View>
  );
}

interface LayoutProps {
  title: string;
  subtitle?: string;
  children: ReactNode;
  /** Set on pages with text fields, which scroll as a whole when the keyboard leaves too little room. */
  dismissKeyboardOnTap?: boolean;
}

/** The frame of a question page: title and subtitle stay in place, `children` get the rest. */
export function QuizLayout({ title, subtitle, children, dismissKeyboardOnTap = false }: LayoutProps) {
  const page = (
    <View style={[styles.page, dismissKeyboardOnTap ? styles.grow : styles.fill]}>
      <View style={styles.header}>
        <PageTitle title={title} subtitle={subtitle} />
      </View>
      <View style={[styles.content, dismissKeyboardOnTap ? styles.grow : styles.fill]}>{children}</View>
    </View>
  );
  return dismissKeyboardOnTap ? <DismissKeyboardView>{page}</DismissKeyboardView> : page;
}

interface CardProps {
  label: string;
  sublabel?: string;
  selected: boolean;
  onPress: () => void;
  emoji?: string;
  /** Shown instead of the emoji */
  icon?: ReactNode;
  /** Shown instead of the check mark. It cannot be a button, because the card is one itself. */
  right?: ReactNode;
}

/** One of several answers. Their parent needs the role "radiogroup". */
export function OptionCard({ label, sublabel, selected, onPress, emoji, icon, right }: CardProps) {
  const t = useTokens();
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        t.cardShadow,
        { backgroundColor: selected ? t.selSurface : t.surface },
        pressed && styles.pressed,
      ]}
    >
      {icon ? (
        <IconTile>{icon}</IconTile>
      ) : (
        emoji && (
          <AppText aria-hidden style={styles.emoji}>
            {emoji}
          </AppText>
        )
      )}
      <View style={styles.words}>
        <AppText style={[styles.label, { color: t.text }]}>{label}</AppText>
        {sublabel && (
          <AppText balanced style={[styles.sublabel, { color: t.sub }]}>
            {sublabel}
          </AppText>
        )}
      </View>
      {right ?? (selected && <CheckBadge />)}
    </Pressable>
  );
}

/** The tinted tile behind a card's icon. */
export const IconTile = ({ children }: { children: ReactNode }) => (
  <View style={styles.tile}>{children}</View>
);

/** The check mark of a selected card. */
export const CheckBadge = ({ color = ACCENT, size = 24 }: { color?: string; size?: number }) => (
  <View style={[styles.badge, { width: size, height: size, backgroundColor: color }]}>
    <Icon name="check" size={11} color="#ffffff" />
  </View>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  grow: { flexGrow: 1 },
  page: { paddingHorizontal: 24 },
  header: { paddingTop: 40 },
  title: {
    fontSize: 32,
    lineHeight: 40,
    letterSpacing: -0.5,
    fontFamily: AppFonts.bold,
    // With this margin, ten Chinese characters fit on a line of a small phone. Otherwise the title breaks within a
    // word.
    marginRight: -12,
  },
  subtitle: { fontSize: 15, lineHeight: 22, marginTop: 8 },
  content: { paddingTop: 28 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    marginBottom: 10,
    paddingVertical: 18,
    paddingLeft: 22,
    paddingRight: 18,
    borderRadius: Radius.setupCard,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.85 },
  tile: {
    width: 44,
    height: 44,
    borderRadius: Radius.control,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: fade(ACCENT, 0.08),
  },
  emoji: { width: 34, fontSize: 26, textAlign: 'center' },
  words: { flex: 1 },
  label: { fontSize: 17, letterSpacing: -0.2, fontFamily: AppFonts.bold },
  sublabel: { fontSize: 13, lineHeight: 20, marginTop: 3 },
  badge: { borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
