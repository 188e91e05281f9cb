import { uuid } from '@/lib/platform/random';
import { saveChatMessage } from '@/lib/records/chat-history';

/** An exchange with the AI that is not shown among the conversations. It is stored so that the AI remembers it. */
export function hiddenChat(userId: string) {
  const session = uuid();
  return {
    ask: (text: string, imagePath?: string | null, compressedPath?: string | null) =>
      saveChatMessage(userId, 'user', text, session, imagePath, compressedPath, true),
    /** Resolves to the message's id, or to null when it was not stored. */
    async answer(text: string): Promise<number | null> {
      const saved = await saveChatMessage(userId, 'assistant', text, session, null, null, true);
      return (saved.success && saved.messageId) || null;
    },
  };
}
