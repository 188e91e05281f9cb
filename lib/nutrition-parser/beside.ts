/** Of a meal that is still to come */
const PLANNED = /^(?:\w+ ){0,2}planned\b|^(?:\w+ )?plan$|(?<!按照?)计划[早午晚中加吃]|^.{0,4}计划$/i;
/** A condition that is a whole clause, as in "If it had cheese:". "If I see it right, this is rice:" is none. */
const CONDITION =
  /^(?:(?:and|but|or) )?(?:if|without) [^,]*$|\bif\b.*(?<!\bI )\bwould\b|(?:如果|要是|假如)(?:[^，,]*$|再?[加换放])/i;
const DAY_SO_FAR = new RegExp(
  [
    '\\bso far\\b|\\b(?:today(?:.s)? (?:in )?|day )total\\b|\\btotal (?:for )?today\\b|\\btotal is now\\b',
    '\\b(?:brings?|takes?|puts?) you|到目前|今[天日](?!.{0,3}餐).{0,6}(?:[合总]计|[一总]?共|累计|已|摄入)',
  ].join('|'),
  'i',
);

/** No such words are longer. */
const LONGEST = 200;

/** Whether the words before some figures tell that they are not of what was eaten in this meal. */
export function isBeside(lead: string): boolean {
  if (lead.length > LONGEST) return false;
  const words = lead
    .replace(/([a-z])([A-Z])/g, '$1 $2')
    .replace(/[\s_*#()（）[\]:：-]+/g, ' ')
    .trim();
  return [PLANNED, CONDITION, DAY_SO_FAR].some((kind) => kind.test(words));
}

/** Without what was not eaten, unless there is no other food: then it may be what the person asked about. */
export function withoutBeside<Part>(
  parts: Part[],
  leadOf: (part: Part) => string,
  isFood: (part: Part) => boolean = () => true,
): Part[] {
  const eaten = parts.filter((part) => !isBeside(leadOf(part)));
  return eaten.some(isFood) ? eaten : parts;
}

const HEADING = /^#|[:：][_ ]*$/;

/** A text without what stands under a heading such as "Your day so far:", up to the next blank line. */
export function withoutBesideSections(text: string): string {
  let isOut = false;
  let isBegun = true;
  return text
    .split('\n')
    .filter((line) => {
      const isHeading = HEADING.test(line);
      if (isHeading) isOut = isBeside(line);
      else if (line.trim() === '' && isBegun) isOut = false;
      isBegun = !isHeading && (isBegun || line.trim() !== '');
      return !isOut;
    })
    .join('\n');
}
