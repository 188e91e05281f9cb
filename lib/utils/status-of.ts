/**
 * Returns the status of an answer whose body is not needed. Reads the body anyway, because browsers keep unread answers
 * in memory.
 */
export async function statusOf(answer: Response): Promise<number> {
  await answer.text().catch(() => '');
  return answer.status;
}
