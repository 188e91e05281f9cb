const COUNT = /[×x]\s*\d+/g;
const AMOUNT = /[—-]?\s*[~≈约]?\s*\d+(?:\.\d+)?\s*(?:g|ml|oz)/gi;

/** The portion without the parts that only repeat the food's name. Bare amounts always stay. */
export function portionText(portion: string | null, name: string): string {
  const parts = (portion ?? '').split(/·|[\r\n]+/).map((part) => part.trim());
  const kept = parts.filter((part) => {
    const words = part.replace(COUNT, '').replace(AMOUNT, '').trim();
    return part && (!words || !name || !(words.includes(name) || name.includes(words)));
  });
  return kept.join(' · ');
}
