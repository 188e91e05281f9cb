import type { View } from 'react-native';

import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import { dataAddress } from './files.web';
import { photosLoaded } from './loading-photos';
import { loadImage } from './picture-editing.web';

const SVG = 'http://www.w3.org/2000/svg';

/** Width of the picture, in pixels. */
const WIDTH = 1080;

/**
 * A browser cannot draw an element into a file, but it can draw an SVG, and an SVG can contain elements. An SVG loads
 * nothing while it is drawn, so it must contain the styles, typefaces and photos itself.
 */
export async function captureView(view: View | null): Promise<Result<string>> {
  try {
    await photosLoaded();
    const element = view as unknown as HTMLElement | null;
    if (!element?.isConnected) return { success: false, error: 'the view has gone' };
    const style = getComputedStyle(element);
    const [width, height] = [parseFloat(style.width), parseFloat(style.height)];
    const picture = await loadImage(await svgAddress(element, width, height));
    const canvas = new OffscreenCanvas(WIDTH, Math.round((WIDTH * height) / width));
    canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height);
    return { success: true, data: await dataAddress(await canvas.convertToBlob()) };
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}

/** Returns the element as an SVG in a `data:` address. */
async function svgAddress(element: HTMLElement, width: number, height: number): Promise<string> {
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
  // Texts of the AI may contain control characters, which XML forbids.
  const xml = new XMLSerializer().serializeToString(svg).replace(/[^\P{Cc}\t\n\r]/gu, '');
  return dataAddress(new Blob([xml], { type: 'image/svg+xml' }));
}

/** Returns a copy of the element that contains its photos as `data:` addresses. */
async function copyOf(element: HTMLElement): Promise<Node> {
  const copy = element.cloneNode(true) as HTMLElement;
  const photos = [...element.querySelectorAll('img')];
  const copies = [...copy.querySelectorAll('img')];
  await Promise.all(
    copies.map(async (image, index) => {
      const { currentSrc } = photos[index];
      image.src = currentSrc && (await contentOf(currentSrc));
      // The browser would draw this text in place of a photo that failed.
      image.alt = '';
      image.removeAttribute('srcset');
      image.removeAttribute('loading');
    }),
  );
  return copy;
}

/** Typefaces by their source, kept so that the browser does not drop their decoded form. */
const typefaces = new Map<string, FontFace>();

/** All style rules of the page, but only those typefaces that the view uses. */
async function stylesFor(element: HTMLElement): Promise<string> {
  const parts = [element, ...element.querySelectorAll('*')];
  const used = new Set(parts.flatMap((part) => namesIn(getComputedStyle(part).fontFamily)));
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]);
  const texts = rules.map(async (rule) => {
    if (!(rule instanceof CSSFontFaceRule)) return rule.cssText;
    if (!used.has(namesIn(rule.style.getPropertyValue('font-family'))[0])) return '';
    const source = rule.style.getPropertyValue('src');
    const [, address] = /url\("(.*?)"\)/.exec(source) ?? [];
    const ownSource = address ? source.replace(address, await contentOf(address)) : source;
    // An SVG is drawn without the typefaces that the browser has not decoded yet.
    const face = typefaces.get(ownSource) ?? new FontFace('decoded', ownSource);
    typefaces.set(ownSource, face);
    await face.load().catch(() => {});
    return rule.cssText.replace(source, ownSource);
  });
  return (await Promise.all(texts)).join('\n');
}

const namesIn = (fontFamily: string) => fontFamily.replaceAll('"', '').split(/,\s*/);

/** Resolves to the content of an address as a `data:` address, or to an empty text when it cannot be read. */
const contentOf = (address: string): Promise<string> =>
  // The page has loaded most of these files before, so the cache has them even without a network.
  fetch(address, { cache: 'force-cache' })
    .then((answer) => answer.blob())
    .then(dataAddress)
    .catch(() => '');
