import type { View } from 'react-native';

import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import { dataAddress } from './files.web';
import { photosLoaded } from './loading-photos';
import { loadImage } from './picture-editing.web';

const SVG = 'http://www.w3.org/2000/svg';

/**
 * A browser draws no part of a page into a file, but it does draw an SVG, and that may hold part of a page.
 * Such an SVG loads nothing from outside, so styles, typefaces and photos are put into it.
 */
export async function captureView(view: View | null, width: number): Promise<Result<string>> {
  try {
    if (!view) return { success: false, error: 'no view' };
    await photosLoaded();
    const element = view as unknown as HTMLElement;
    const style = getComputedStyle(element);
    const own = { width: parseFloat(style.width), height: parseFloat(style.height) };

    const picture = await loadImage(await drawing(element, own));
    const canvas = new OffscreenCanvas(width, Math.round((width * own.height) / own.width));
    canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height);
    return { success: true, data: await dataAddress(await canvas.convertToBlob()) };
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}

async function drawing(element: HTMLElement, { width, height }: { width: number; height: number }) {
  const page = document.createElement('div');
  page.lang = document.documentElement.lang;
  page.append(await copyOf(element));
  Object.assign((page.firstChild as HTMLElement).style, {
    position: 'relative',
    inset: 'auto',
    margin: '0',
    transform: 'none',
    width: `${width}px`,
    height: `${height}px`,
  });

  const svg = document.createElementNS(SVG, 'svg');
  svg.setAttribute('viewBox', `0 0 ${width} ${height}`);
  const frame = document.createElementNS(SVG, 'foreignObject');
  for (const part of [svg, frame]) {
    part.setAttribute('width', String(width));
    part.setAttribute('height', String(height));
  }
  const styles = document.createElementNS(SVG, 'style');
  styles.textContent = await stylesFor(element);
  frame.append(page);
  svg.append(styles, frame);
  // XML forbids control characters, which a text of the AI may hold.
  const xml = new XMLSerializer().serializeToString(svg).replace(/[^\P{Cc}\t\n\r]/gu, '');
  return dataAddress(new Blob([xml], { type: 'image/svg+xml' }));
}

async function copyOf(element: HTMLElement): Promise<Node> {
  const copy = element.cloneNode(true) as HTMLElement;
  const photos = [...element.querySelectorAll('img')];
  const withPhotos = [...copy.querySelectorAll('img')].map(async (image, at) => {
    const { currentSrc } = photos[at];
    image.src = currentSrc && (await contentOf(currentSrc));
    // It would stand in the place of a photo that cannot be read.
    image.alt = '';
    image.removeAttribute('srcset');
    image.removeAttribute('loading');
  });
  // React Native's image view draws a background.
  const withBackgrounds = [...copy.querySelectorAll<HTMLElement>('[style*="url("]')].map(
    async ({ style }) => {
      style.backgroundImage = await selfContained(style.backgroundImage);
    },
  );
  await Promise.all([...withPhotos, ...withBackgrounds]);
  return copy;
}

/** Decoded typefaces by their source. The browser forgets those that nobody holds. */
const typefaces = new Map<string, FontFace>();

/** All rules of the page, but of its typefaces only those that the view uses. */
async function stylesFor(element: HTMLElement): Promise<string> {
  const parts = [element, ...element.querySelectorAll('*')];
  const used = new Set(parts.flatMap((part) => namesIn(getComputedStyle(part).fontFamily)));
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]);
  const texts = rules.map(async (rule) => {
    if (!(rule instanceof CSSFontFaceRule)) return rule.cssText;
    if (!used.has(namesIn(rule.style.getPropertyValue('font-family'))[0])) return '';
    const source = rule.style.getPropertyValue('src');
    const ownSource = await selfContained(source);
    // An SVG is drawn at once, without a typeface that the browser has still to decode.
    const face = typefaces.get(source) ?? new FontFace('decoded', ownSource);
    typefaces.set(source, face);
    await face.load().catch(() => {});
    return rule.cssText.replace(source, ownSource);
  });
  return (await Promise.all(texts)).join('\n');
}

const namesIn = (fontFamily: string) => fontFamily.replaceAll('"', '').split(/,\s*/);

/** A value of a style with the content of its address in place of the address. */
async function selfContained(value: string): Promise<string> {
  const [, address] = /url\("(.*?)"\)/.exec(value) ?? [];
  return address ? value.replace(address, await contentOf(address)) : value;
}

/** What lies at an address, as an address that holds it all; empty when it cannot be read. */
const contentOf = (address: string): Promise<string> =>
  fetch(address)
    .then((answer) => answer.blob())
    .then(dataAddress)
    .catch(() => '');
