import { callTable } from '@/lib/http/table';
import type { ChatHistoryRow } from '@/lib/records/chat-history';
import type { MealRecordRow } from '@/lib/records/meals';

/** Where each meal's photo lies in the storage, by the meal's id. */
export type MealPhotos = Readonly<Record<MealRecordRow['id'], string>>;

/** The photo was sent at most this many messages before the reply that described the meal. */
const REACH = 8;

type MealWithPhoto = Pick<MealRecordRow, 'id' | 'image_path' | 'ai_message_id'>;

/** Finds the photos of meals. Older records have none of their own: theirs lies with the chat message. */
export async function fetchMealImageMap(
  userId: string,
  meals: readonly MealWithPhoto[],
): Promise<MealPhotos> {
  const photos: Record<number, string> = {};
  const described: { id: number; reply: number }[] = [];
  for (const { id, image_path, ai_message_id } of meals) {
    if (image_path) photos[id] = image_path;
    else if (ai_message_id) described.push({ id, reply: ai_message_id });
  }
  if (described.length === 0) return photos;

  const messages = await sentPhotos(
    userId,
    described.map(({ reply }) => reply),
  );
  for (const { id, reply } of described) {
    const message = messages.findLast((sent) => sent.id <= reply && sent.id >= reply - REACH);
    const path = message?.compressed_image_path || message?.image_path;
    if (path) photos[id] = path;
  }
  return photos;
}

type SentPhoto = Pick<ChatHistoryRow, 'id' | 'compressed_image_path' | 'image_path'>;

/** The messages with a photo around these replies, the oldest first. */
async function sentPhotos(userId: string, replies: number[]): Promise<SentPhoto[]> {
  const result = await callTable<SentPhoto[]>('GET', 'ravo_chat_history', {
    query: {
      user_id: `eq.${userId}`,
      id: [`gte.${Math.min(...replies) - REACH}`, `lte.${Math.max(...replies)}`],
      or: '(compressed_image_path.not.is.null,image_path.not.is.null)',
      select: 'id,compressed_image_path,image_path',
      order: 'id.asc',
    },
    silent: true,
    label: 'fetchMealImageMap',
  });
  return (result.success && result.data) || [];
}
