import { copyFoodImage, uploadCompressedImage, uploadFoodImage } from '@/lib/ai-service';
import type { Keepsake, SentPhoto } from '@/lib/food-recognition/run-state';
import { hiddenChat } from '@/lib/records/hidden-chat';

/** Runs `store` in the background. The card does not wait for it, and recording a meal waits only a few seconds. */
export function keep(store: (kept: Keepsake) => Promise<void>): Keepsake {
  const kept: Keepsake = { imagePath: null, messageId: null, stored: Promise.resolve() };
  kept.stored = store(kept).catch((error: unknown) =>
    console.log('[useFoodRecognition] save records failed:', error),
  );
  return kept;
}

export async function uploadLater(userId: string, base64: string): Promise<string | null> {
  const upload = await uploadFoodImage(userId, base64);
  if (upload.success) return upload.path;
  console.log('[upload failed]', upload.error);
  return null;
}

/** Stores a small copy next to the photo, for lists of meals. Returns its path. */
async function copyPhoto(userId: string, base64: string, path: string): Promise<string | null> {
  const copied = await copyFoodImage(path, path.replace(/\.\w+$/, '_compressed.jpg'));
  if (copied.success) return copied.path;
  const uploaded = await uploadCompressedImage(userId, base64, path);
  return uploaded.success ? uploaded.path : null;
}

/** Stores a photo, its label in the chat, and the AI's analysis. */
export const keepPhoto = (
  userId: string,
  photo: SentPhoto,
  { label, analysis }: { label: string; analysis: string },
): Keepsake =>
  keep(async (kept) => {
    const path = photo.path ?? (await uploadLater(userId, photo.base64));
    const copy = path && (await copyPhoto(userId, photo.base64, path));
    kept.imagePath = copy || path;
    const chat = hiddenChat(userId);
    await chat.ask(label, path, copy);
    kept.messageId = await chat.answer(analysis);
  });
