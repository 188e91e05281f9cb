/*
 * Merges the systolic and the diastolic card into one. The result keeps the key, unit and other
 * fields of the systolic card and takes a joint status and a text such as "131/76".
 */
import type { I18nTable } from '@/constants/i18n';
import type { VitalCard, VitalKey } from '@/lib/health/metric-cards';
import { round } from '@/lib/utils/round';

/** Both values of the blood pressure in one card, with the worse status. Null when one is missing. */
export function pressureCard(
  cards: readonly VitalCard[],
  t: I18nTable,
): { metric: VitalCard; value: string } | null {
  const find = (key: VitalKey) => cards.find((card) => card.key === key);
  const [systolic, diastolic] = [find('blood_pressure_systolic'), find('blood_pressure_diastolic')];
  if (!systolic || !diastolic) return null;
  const states = [systolic.status, diastolic.status];
  // One red value is enough for red, while green needs both. Orange with green therefore ends as
  // orange.
  const judgement = states.includes('red')
    ? ({ status: 'red', statusText: t.statusHypertension } as const)
    : states.every((status) => status === 'green')
      ? ({ status: 'green', statusText: t.statusNormal } as const)
      : ({ status: 'orange', statusText: t.statusHigh } as const);
  return {
    metric: { ...systolic, ...judgement },
    value: `${round(systolic.current)}/${round(diastolic.current)}`,
  };
}
