/*
 * Holds the fixed colours of the voice page and picks the orb's colours for each conversation
 * state. Both build on the theme's brand and dark-mode colours, so a change there shows up here
 * too.
 */
import { BRAND, fade, OnDark } from '@/constants/theme';
import type { RavoState } from '@/lib/ravo/types';

/** Ravo's page is dark in both themes, so it has colours of its own. */
export const RavoColors = {
  page: ['#0a0a1a', '#0d0d24', '#0f1028'],
  text: '#ffffff',
  muted: 'rgba(255,255,255,0.7)',
  ...OnDark,
  good: '#4ade80',
  error: '#f87171',
  glass: 'rgba(255,255,255,0.08)',
  glassBorder: 'rgba(255,255,255,0.16)',
  /** Background of the cards over the conversation. */
  card: '#12132e',
  cardBorder: fade(BRAND[0], 0.4),
} as const;

export interface OrbColors {
  c1: string;
  c2: string;
  c3: string;
  outer: string;
  glow: string;
}

const [BLUE, VIOLET] = BRAND;
const { accent, lightAccent } = OnDark;
const AT_REST: OrbColors = { c1: BLUE, c2: VIOLET, c3: accent, outer: VIOLET, glow: accent };
/**
 * The `Record` type makes the compiler demand an entry for each `RavoState`, so `getColors` needs
 * no fallback. Preparing looks the same as idle, so the orb changes colour only when listening
 * starts.
 */
const COLORS: Record<RavoState, OrbColors> = {
  idle: AT_REST,
  preparing: AT_REST,
  listening: { c1: '#ef4444', c2: '#f87171', c3: '#fca5a5', outer: '#f87171', glow: '#fca5a5' },
  thinking: { c1: accent, c2: lightAccent, c3: '#c7d2fe', outer: lightAccent, glow: '#c7d2fe' },
  speaking: { c1: BLUE, c2: accent, c3: lightAccent, outer: accent, glow: lightAccent },
};

export const getColors = (state: RavoState): OrbColors => COLORS[state];
