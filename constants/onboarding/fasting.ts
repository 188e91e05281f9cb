import type { ChosenProtocol } from '@/lib/onboarding/answers';

interface ProtocolOption {
  key: ChosenProtocol;
  zh: string;
  en: string;
}

/** Intermittent fasting; `windowH` are the hours of a day in which people eat. */
export const IF_PROTOCOLS: readonly (ProtocolOption & { windowH: number })[] = [
  { key: '12:12', zh: '12:12 — 入门版', en: '12:12 — Beginner', windowH: 12 },
  { key: '14:10', zh: '14:10 — 基础版', en: '14:10 — Foundation', windowH: 10 },
  { key: '16:8', zh: '16:8 — 标准版 ★', en: '16:8 — Standard ★', windowH: 8 },
  { key: '18:6', zh: '18:6 — 进阶版', en: '18:6 — Advanced', windowH: 6 },
  { key: '5:2', zh: '5:2 — 灵活版', en: '5:2 — Flexible', windowH: 8 },
];

/** Keto combined with an eating window. */
export const TRF_PROTOCOLS: readonly ProtocolOption[] = [
  { key: 'trf_keto_16_8', zh: '16:8 TRF-Keto', en: '16:8 TRF-Keto' },
  { key: 'trf_keto_18_6', zh: '18:6 TRF-Keto', en: '18:6 TRF-Keto' },
];
