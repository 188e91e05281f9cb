/*
 * Scripts answers with reasoning, Markdown and unfinished JSON, then checks that the review on the
 * home page and the chat with Ravo show only the plain words. For the chat, the stored message is
 * compared too, since the screen alone doesn't tell what was saved.
 */
import { expect, test } from '@playwright/test';

import { backend, openApp, scrollTo } from './fixtures';

/**
 * Ends within the object and without the closing fence, so neither a JSON parser nor a search for
 * a complete block can handle it.
 */
const data = '```json\n{"food_name": "Toast", "calories": 12';

test('answers that are cut off or full of Markdown read as plain words, from Ravo and in the review of the day', async ({
  page,
}) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  const user = account.user.id;
  await backend.scriptAi({
    ...{ user, mode: 'evaluation' },
    reply: `<think>Fibre is low.\n\nSay so?</think>\n\n**On track**\n\n### Tip\n- More **greens**\n\n| Food | Portion |\n|---|---|\n| Kale | a handful |\n\n${data}`,
  });
  await openApp(page, { as: account });
  await scrollTo(page.getByRole('heading', { name: "Today's Diet Review" }));
  await expect(page.getByText('On track', { exact: true })).toBeVisible();
  await expect(page.getByText('• More greens').first()).toBeVisible();
  await expect(page.getByText('Kale: a handful').first()).toBeVisible();
  await expect(page.locator('body')).not.toContainText(/\*\*|###|\||```|food_name|think|Say so/);

  // This reasoning contains a complete object, whose 900 must not reach the screen either.
  await backend.scriptAi({
    user,
    mode: 'voice',
    reply: `<think>Not {"calories": 900}.</think>**Toast** is fine:\n- with *eggs*\n\n${data}`,
  });
  await page.getByRole('tab', { name: 'Ravo' }).click();
  await page.getByRole('button', { name: 'Type a message' }).click();
  await page.getByRole('textbox', { name: 'Type a message' }).fill('Is toast good for me?');
  await page.keyboard.press('Enter');
  await expect(page.getByText(/^Toast is fine:\s+• with eggs$/)).toBeVisible({ timeout: 15_000 });
  await expect(page.getByRole('button', { name: 'Tap to speak' })).toBeVisible({ timeout: 20_000 });
  await expect(page.locator('body')).not.toContainText(/\*\*|```|food_name|think>|900/);
  // The pattern leaves out the first letter to match both Toast and toast. Comparing the whole
  // list also shows that the answer was stored only once.
  const stored = await backend.sql<{ content: string }>(
    "select content from ravo_chat_history where user_id = $1 and role = 'assistant' and content like '%oast%'",
    [user],
  );
  expect(stored).toEqual([{ content: 'Toast is fine:\n• with eggs' }]);
});
