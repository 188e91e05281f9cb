/** The status of an answer that is of no other interest. Browsers keep an answer for good until it has been read. */
export async function statusOf(answer: Response): Promise<number> {
  await answer.text().catch(() => '');
  return answer.status;
}
