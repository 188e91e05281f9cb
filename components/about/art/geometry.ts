export interface Point {
  x: number;
  y: number;
}

/** The point on a circle at an angle in degrees, clockwise from the right-hand side. */
export function pointAt(centre: Point, radius: number, degrees: number): Point {
  const angle = (degrees * Math.PI) / 180;
  return { x: centre.x + radius * Math.cos(angle), y: centre.y + radius * Math.sin(angle) };
}

/** The SVG path of a clockwise arc between two angles in degrees. */
export function arc(centre: Point, radius: number, from: number, to: number): string {
  const [start, end] = [pointAt(centre, radius, from), pointAt(centre, radius, to)];
  return `M${start.x} ${start.y} A${radius} ${radius} 0 ${to - from > 180 ? 1 : 0} 1 ${end.x} ${end.y}`;
}
