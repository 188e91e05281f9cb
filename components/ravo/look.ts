import type { RavoState } from '@/lib/ravo/types';

/** Ravo's page is dark by day and by night, so its colours are its own. */
export const RavoColors = {
  page: ['#0a0a1a', '#0d0d24', '#0f1028'],
  text: '#ffffff',
  muted: 'rgba(255,255,255,0.7)',
  accent: '#818cf8',
  lightAccent: '#a5b4fc',
  good: '#4ade80',
  error: '#f87171',
  glass: 'rgba(255,255,255,0.08)',
  glassBorder: 'rgba(255,255,255,0.16)',
  /** Of cards over the conversation */
  card: '#12132e',
  cardBorder: 'rgba(102,126,234,0.4)',
} as const;

export interface OrbColors {
  c1: string;
  c2: string;
  c3: string;
  outer: string;
  glow: string;
}

const AT_REST: OrbColors = {
  c1: '#667eea',
  c2: '#764ba2',
  c3: '#818cf8',
  outer: '#764ba2',
  glow: '#818cf8',
};
const COLORS: Record<RavoState, OrbColors> = {
  idle: AT_REST,
  preparing: AT_REST,
  listening: { c1: '#ef4444', c2: '#f87171', c3: '#fca5a5', outer: '#f87171', glow: '#fca5a5' },
  thinking: { c1: '#818cf8', c2: '#a5b4fc', c3: '#c7d2fe', outer: '#a5b4fc', glow: '#c7d2fe' },
  speaking: { c1: '#667eea', c2: '#818cf8', c3: '#a5b4fc', outer: '#818cf8', glow: '#a5b4fc' },
};

export const getColors = (state: RavoState): OrbColors => COLORS[state];
