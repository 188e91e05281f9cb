/*
 * Uploads and copies meal photos in the storage and finds pictures for food names. Photos given as
 * base64 and photos given as files go to the same kind of target, and the answer's status becomes
 * an `UploadResult`, so a failed request is returned rather than thrown. The picture search
 * remembers its results in a map that lasts as long as the module or until it is cleared.
 */
import { functionUrl } from '@/lib/ai-service/transport';
import { SUPABASE_URL } from '@/lib/config';
import { mealImageSource } from '@/lib/http/meal-images';
import { failed, getHeaders } from '@/lib/http/table';
import { timedFetch } from '@/lib/http/timed-fetch';
import { uploadFile } from '@/lib/platform/upload-file';
import { bytesOfBase64 } from '@/lib/utils/bytes';
import { randomLetters } from '@/lib/utils/random-letters';
import { statusOf } from '@/lib/utils/status-of';
import { withTimeout } from '@/lib/utils/wait';

const SEARCH_MS = 8_000;
/** An image with fewer characters is only a placeholder. */
const SHORTEST_PICTURE = 4_096;

/**
 * `path` is the key within the bucket, not an address. `copyFoodImage` takes the same kind of key.
 */
export type UploadResult = { success: true; path: string } | { success: false; error: string };

/** The first folder must be the user's id. The storage refuses any other. */
const newObjectName = (userId: string, extension: string): string =>
  `${userId}/${Date.now()}_${randomLetters(6)}.${extension}`;

/**
 * Takes the address from the function that also gives it for reading, so a name is escaped alike
 * both ways. The content type stays JPEG whatever the extension.
 */
function uploadTarget(path: string) {
  const { uri, headers } = mealImageSource(path);
  return { url: uri, headers: { ...headers, 'Content-Type': 'image/jpeg' } };
}

const toResult = (status: number, path: string): UploadResult =>
  status >= 200 && status < 300
    ? { success: true, path }
    : failed({ zh: `上传失败: ${status}`, en: `Upload failed: ${status}` });

/**
 * A thrown value that is not an `Error` becomes an empty text, for which `failed` puts in its
 * general message.
 */
const thrown = (error: unknown): UploadResult => failed(error instanceof Error ? error.message : '');

/**
 * Sends the decoded bytes, not the base64 text. Without `timeoutMs`, or with 0, the request has no
 * limit set here. Building the target and decoding are inside the `try`, so their errors become
 * results too.
 */
async function uploadBytes(path: string, base64: string, timeoutMs?: number): Promise<UploadResult> {
  try {
    const { url, headers } = uploadTarget(path);
    const request = { method: 'POST', headers, body: bytesOfBase64(base64) };
    const answer = await (timeoutMs ? timedFetch(url, request, timeoutMs) : fetch(url, request));
    return toResult(await statusOf(answer), path);
  } catch (error) {
    return thrown(error);
  }
}

/** Uploads a photo. The path in the result is for meal records and the AI functions. */
export const uploadFoodImage = (
  userId: string,
  base64: string,
  ext = 'jpg',
  timeoutMs?: number,
): Promise<UploadResult> => uploadBytes(newObjectName(userId, ext), base64, timeoutMs);

export async function uploadFoodImageFile(
  userId: string,
  fileUri: string,
  timeoutMs?: number,
): Promise<UploadResult> {
  const path = newObjectName(userId, 'jpg');
  try {
    const { url, headers } = uploadTarget(path);
    const upload = uploadFile(fileUri, url, headers);
    // Both outcomes are mapped at once, so `stored` does not reject. A failure that comes after
    // the time limit is therefore no unhandled rejection.
    const stored = upload.status.then((status) => toResult(status, path), thrown);
    const result = timeoutMs ? await withTimeout(timeoutMs, stored) : await stored;
    // `stored` resolves to an object, so an empty result means that the time ran out. The upload
    // may still be running then and is cancelled.
    if (result) return result;
    upload.cancel();
    return { success: false, error: 'timeout' };
  } catch (error) {
    return thrown(error);
  }
}

/**
 * Copies within the bucket without sending the photo again. A refusal and a network error look the
 * same to the caller.
 */
export async function copyFoodImage(
  sourceKey: string,
  destinationKey: string,
): Promise<{ success: true; path: string } | { success: false }> {
  try {
    const answer = await fetch(`${SUPABASE_URL}/storage/v1/object/copy`, {
      method: 'POST',
      headers: getHeaders(),
      body: JSON.stringify({ bucketId: 'food-images', sourceKey, destinationKey }),
    });
    return (await statusOf(answer)) < 300 ? { success: true, path: destinationKey } : { success: false };
  } catch {
    return { success: false };
  }
}

/** Uploads the reduced copy of a photo to the same folder. */
export const uploadCompressedImage = (
  _userId: string,
  base64: string,
  sourcePath: string,
): Promise<UploadResult> => uploadBytes(sourcePath.replace(/\.\w+$/, '_compressed.jpg'), base64);

/** Pictures by food name; null if there is none */
const pictures = new Map<string, string | null>();

/**
 * This also forgets failed searches, so those names are asked for again.
 */
export const clearFoodImageCache = (): void => pictures.clear();

/**
 * May reject, for example at the time limit or on an answer that is no JSON. `searchFoodImage`
 * turns that into null.
 */
async function askForPicture(foodName: string): Promise<string | null> {
  const request = {
    method: 'POST',
    headers: getHeaders(),
    body: JSON.stringify({ imageSearch: `${foodName} food` }),
  };
  const answer = await timedFetch(functionUrl('chat'), request, SEARCH_MS);
  if (!answer.ok) return null;
  const reply: { success?: boolean; imageDataUri?: unknown } | null = await answer.json();
  return reply?.success && typeof reply.imageDataUri === 'string' ? reply.imageDataUri : null;
}

/** Finds a picture for a food's name. Resolves to a data URI, or to null if there is none. */
export async function searchFoodImage(foodName: string): Promise<string | null> {
  const known = pictures.get(foodName);
  // `undefined` means that nothing is stored for the name, while a stored null is a search that
  // found nothing and is not repeated.
  if (known !== undefined) return known;
  // An error counts as no picture, and this null is stored below. A text of 4095 characters also
  // gives null but is not stored, one of 4096 is stored and returned.
  const picture = await askForPicture(foodName).catch(() => null);
  if (picture !== null && picture.length < SHORTEST_PICTURE) return null; // not cached: the next call may succeed
  pictures.set(foodName, picture);
  return picture;
}
