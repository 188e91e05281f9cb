export interface IntakeLine {
  label: string;
  current: number;
  target: number;
  unit: string;
}

/** The app's lines of today's intake, such as "- Water: 500/2000ml" */
export const intakeLines = (context: string): IntakeLine[] =>
  [...context.matchAll(/^- ([\w ]+): ([\d.]+)\/([\d.]+) ?([a-zμ]*)/gim)].map(
    ([, label, current, target, unit]) => ({ label, current: Number(current), target: Number(target), unit }),
  );

/** Today's calories. Null if the context has none, or no target for them. */
export function todaysCalories(context: string): IntakeLine | null {
  const line = intakeLines(context).find(({ label }) => label === 'Calories');
  return line && line.target > 0 ? line : null;
}
