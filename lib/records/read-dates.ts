import { callTable } from '@/lib/http/table';

/** The most rows that the server returns at once */
const MOST_ROWS = 1000;

/** The days for which the user has rows in the table, each once, newest first. */
export async function readDates(
  table: string,
  userId: string,
  label: string,
): Promise<{ success: true; dates: string[] } | { success: false; error: string }> {
  const dates: string[] = [];
  for (;;) {
    const result = await callTable<{ date: string }[]>('GET', table, {
      query: {
        user_id: `eq.${userId}`,
        ...(dates.length > 0 && { date: `lt.${dates.at(-1)}` }),
        select: 'date',
        order: 'date.desc',
      },
      label,
    });
    if (!result.success) return result;
    const rows = result.data ?? [];
    for (const { date } of rows) if (date !== dates.at(-1)) dates.push(date);
    if (rows.length < MOST_ROWS) return { success: true, dates };
  }
}
