import type { ShareAnswer } from './share';

export const shareText = ({ title, text }: { title: string; text: string }): Promise<ShareAnswer> =>
  share({ title, text });

export async function shareFile(uri: string): Promise<ShareAnswer> {
  try {
    const blob = await (await fetch(uri)).blob();
    const name = `zuruvuz.${blob.type.replace(/^.*\//, '')}`;
    return await share({ files: [new File([blob], name, { type: blob.type })] });
  } catch {
    return 'failed';
  }
}

/** Many desktop browsers share nothing at all, others texts only. */
async function share(data: ShareData): Promise<ShareAnswer> {
  if (!navigator.canShare?.(data)) return 'unavailable';
  try {
    await navigator.share(data);
    return 'opened';
  } catch (error) {
    const { name } = error as DOMException;
    if (name === 'AbortError') return 'cancelled';
    // Forbidden to this page, or the press that asked for it lies too far back.
    return name === 'NotAllowedError' ? 'unavailable' : 'failed';
  }
}
