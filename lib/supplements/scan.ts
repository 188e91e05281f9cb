import type { AppLocale } from '@/constants/i18n/locale';
import { uploadFoodImage } from '@/lib/ai-service/images';
import type { SupplementDosePlan, SupplementLabelScan } from '@/lib/ai-service/supplement-label';
import { hiddenChat } from '@/lib/records/hidden-chat';
import type { SupplementPlan } from '@/lib/supplements/table';

/** The scanned plan in the form in which it is stored. */
export const planFrom = ({ servingSize, ...plan }: SupplementDosePlan): SupplementPlan => ({
  ...plan,
  dosage: servingSize,
});

export const samePlan = (one: SupplementDosePlan, other: SupplementDosePlan): boolean =>
  one.servingSize === other.servingSize &&
  one.frequency === other.frequency &&
  one.takeWithMeal === other.takeWithMeal &&
  one.timeSlots.join() === other.timeSlots.join();

interface ScanRecord {
  userId: string;
  locale: AppLocale;
  /** The photo that was sent to the AI */
  base64: string;
  scan: SupplementLabelScan;
}

/** Adds the scan to the chat as hidden messages, so that the AI remembers what it has read. */
export async function keepScan({ userId, locale, base64, scan }: ScanRecord): Promise<void> {
  const uploaded = await uploadFoodImage(userId, base64, 'jpg');
  const photo = uploaded.success ? uploaded.path : null;
  const question = locale === 'zh' ? '扫描补充剂营养成分表' : 'Supplement Facts label scan';
  const answer = `\`\`\`json\n${JSON.stringify(scan, null, 2)}\n\`\`\``;
  const chat = hiddenChat(userId);
  const asked = await chat.ask(question, photo);
  const answered = await chat.answer(answer);
  const failure = [uploaded, asked].find(({ success }) => !success);
  if (failure || answered === null) console.warn('[SupplementScanModal] save records failed:', failure);
}
