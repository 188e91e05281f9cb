const CHANNELS = [1, 3, 5];
const channelsOf = (color: string) => CHANNELS.map((at) => Number.parseInt(color.slice(at, at + 2), 16));

/** How bright a colour (#rrggbb) is, from 0 to 1, as the eye sees it. */
function luminance(color: string): number {
  const [r, g, b] = channelsOf(color).map((channel) => {
    const part = channel / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
}

export function contrast(one: string, other: string): number {
  const [dark, light] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
}

function mix(color: string, target: number, share: number): string {
  const mixed = channelsOf(color).map((channel) => Math.round(channel + (target - channel) * share));
  return `#${mixed.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}

/**
 * Makes the colour darker or lighter until text in this colour is readable on `ground`. Text in the colour of `ground`
 * is then readable on the result, too.
 */
export function readableOn(ground: string, color: string): string {
  const target = luminance(ground) > 0.2 ? 0 : 255;
  const steps = Array.from({ length: 21 }, (_, step) => mix(color, target, step / 20));
  return steps.find((shade) => contrast(shade, ground) >= 4.5) ?? steps[20];
}
