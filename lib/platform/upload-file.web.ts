/*
 * Reads the local address into a blob, then posts it. A cancel during the read takes effect when
 * the post starts, which then rejects at once.
 */
import { statusOf } from '@/lib/utils/status-of';

import type { FileUpload } from './upload-file';

/** In the browser `uri` is a `blob:` or `data:` address. */
export function uploadFile(uri: string, url: string, headers: Record<string, string>): FileUpload {
  const controller = new AbortController();
  const post = async () => {
    const body = await (await fetch(uri)).blob();
    return statusOf(await fetch(url, { method: 'POST', headers, body, signal: controller.signal }));
  };
  return { status: post(), cancel: () => controller.abort() };
}
