import { saveImage } from './save-image.web';

/** Resolves to false where the browser cannot share, as on most desktops. */
export const shareText = (content: { title: string; text: string }): Promise<boolean> => share(content);

/** Saves the picture where the browser cannot share files. */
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
    // The user closed the share sheet without a choice, or it is still open from the press before.
    return ['AbortError', 'InvalidStateError'].includes((error as DOMException).name);
  }
}
