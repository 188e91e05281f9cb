/** The place of the floating button that opens what the centre tab does not. */
export function ComplementFAB() {
  return null;
}
