/*
 * Explains the day's balance as an amount of body fat, in one of three versions: balanced, deficit
 * or excess. `FatPanel` picks the version and works out the numbers, and `Conversion` lays out all
 * three alike. A deficit is also projected over a week in the user's weight unit, while an excess
 * may get a walking time instead.
 */
import { texts } from '@/components/home/deficit/texts';
import { AppText } from '@/components/ui/AppText';
import { GREEN, RED, type Tone, useInk, YELLOW } from '@/components/ui/balance-tones';
import { fmt } from '@/constants/i18n';
import { useLive } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { gramsOfFat, KCAL_PER_G_FAT, LONGEST_WALK } from '@/lib/home/deficit-insights';
import { getWeightUnit, LB_PER_KG } from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

/** Converts today's deficit or excess into body fat. */
export function FatPanel({ deficit }: { deficit: number }) {
  const t = useTexts(texts);
  const unit = useLive(getWeightUnit, true);
  // Exactly zero is handled first, so below this line the deficit is either positive or an excess.
  if (deficit === 0) return <Conversion tone={YELLOW} title={t.balancedTitle} body={t.balancedBody} />;

  const grams = gramsOfFat(deficit);
  // Counts 5 kcal per minute: an excess of 600 (`deficit` -600) gives 120 minutes. Used only for
  // an excess, and dropped when longer than `LONGEST_WALK`.
  const minutes = round(-deficit / 5);
  // Kilograms if every day of a week were like this one: 500 kcal a day make 3500, which are
  // divided into grams of fat and then by 1000. Pounds are converted from this at the end, before
  // rounding.
  const weekly = (deficit * 7) / KCAL_PER_G_FAT / 1000;
  return deficit > 0 ? (
    <Conversion
      tone={GREEN}
      title={t.fatConversionTitle}
      body={t.fatConversionBody}
      grams={grams}
      more={fmt(unit === 'lb' ? t.weekInPounds : t.fatConversionWeek, {
        d: round(deficit),
        [unit]: round(unit === 'lb' ? weekly * LB_PER_KG : weekly, 2).toFixed(2),
      })}
    />
  ) : (
    <Conversion
      tone={RED}
      title={t.excessConversionTitle}
      body={t.excessConversionBody}
      grams={grams}
      more={minutes <= LONGEST_WALK ? fmt(t.excessWalkBurn, { min: minutes }) : undefined}
    />
  );
}

interface Props {
  tone: Tone;
  title: string;
  /** The text, with `{g}` in the place of the grams */
  body: string;
  /**
   * Already formatted. Absent for a balanced day, when nothing is put between the two halves of
   * the body.
   */
  grams?: string;
  more?: string;
}

function Conversion({ tone, title, body, grams, more }: Props) {
  const t = useTexts();
  const color = useInk(tone);
  // Splitting lets the grams be a bold, coloured element inside the sentence. Without `{g}` the
  // whole body lands in `before` and `after` is undefined, which renders nothing.
  const [before, after] = body.split('{g}');
  return (
    <>
      <AppText size="small" weight="bold" style={{ color }}>
        {title}
      </AppText>
      <AppText size="small">
        {before}
        {grams && (
          <AppText weight="bold" style={{ color }}>
            {grams}
          </AppText>
        )}
        {after}
      </AppText>
      {more && (
        <AppText size="small" tone="muted">
          {more}
        </AppText>
      )}
      <AppText size="caption" tone="muted" italic>
        {t.fatNote}
      </AppText>
    </>
  );
}
