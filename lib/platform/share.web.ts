import { saveImage } from './save-image.web';

/** False on most desktops: their browsers have nothing to share with. */
export const shareText = (content: { title: string; text: string }): Promise<boolean> => share(content);

/** Where a browser shares no files, it saves the picture. */
export async function shareImage(uri: string): Promise<boolean> {
  try {
    const blob = await (await fetch(uri)).blob();
    const file = new File([blob], 'zuruvuz.png', { type: blob.type });
    return (await share({ files: [file] })) || (await saveImage({ uri }, file.name)) === 'saved';
  } catch {
    return false;
  }
}

async function share(data: ShareData): Promise<boolean> {
  if (!navigator.canShare?.(data)) return false;
  try {
    await navigator.share(data);
    return true;
  } catch (error) {
    // Closed without a choice, or still open from the press before.
    return ['AbortError', 'InvalidStateError'].includes((error as DOMException).name);
  }
}
