import type { ImageAddress, SaveAnswer } from './save-image';

/** A page has no photo library: the browser keeps the picture among its downloads. */
export async function saveImage({ uri, headers }: ImageAddress, name: string): Promise<SaveAnswer> {
  try {
    const answer = await fetch(uri, { headers });
    if (!answer.ok) return 'failed';
    const link = document.createElement('a');
    link.href = URL.createObjectURL(await answer.blob());
    link.download = name;
    link.click();
    // The download reads the address a moment later.
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
    return 'saved';
  } catch {
    return 'failed';
  }
}
