/*
 * Holds conversations with Ravo, spoken and typed, while the AI's replies are scripted. A test
 * usually queues a reply for its own user, sends a sentence, and then checks the answer on the
 * page and the rows in meal_records. The reply has to be queued before the sentence is sent;
 * sentences that Ravo answers by itself need none. For speech, withVoice replaces the browser's
 * recogniser before the app starts and shares one object with the tests through window.talk.
 */
import { expect, test, type Page } from '@playwright/test';

import type { AppLocale } from '@/constants/i18n';

import { backend, openApp } from './fixtures';

/** The simulated microphone of the page, and the sounds that the page plays. */
interface Talk {
  /** Says words into the microphone. Null until Ravo listens. */
  hear: ((words: string) => void) | null;
  /**
   * Rises when a sound really begins and falls when it ends, pauses or is emptied.
   */
  playing: number;
  /**
   * Only rises, so a test can still tell that Ravo spoke after a short sound is over.
   */
  started: number;
}

/** Installs a speech recogniser that hears the words of `say`, and counts the sounds that the page plays. */
async function withVoice(page: Page): Promise<void> {
  // Runs before the page's own scripts and again on each reload, so this has to be called before
  // the app is opened. The function is sent to the browser as text and cannot use values from
  // outside it.
  await page.addInitScript(() => {
    const talk: Talk = { hear: null, playing: 0, started: 0 };
    class Recognition {
      /**
       * Grows with each utterance, and the whole list is passed on each time, as the browser's
       * recogniser does.
       */
      results: unknown[] = [];
      onstart?: () => void;
      onresult?: (event: object) => void;
      onend?: () => void;
      start() {
        // Being set is the sign that the app has opened the microphone; `say` waits for it. Only
        // abort sets it back to null.
        talk.hear = (words) => {
          // Has the shape of a browser result: a list of alternatives, here just one, that also
          // carries isFinal. The words are final at once, with no interim results.
          const result = Object.assign([{ transcript: words }], { isFinal: true });
          this.results.push(result);
          this.onresult?.({ results: this.results });
        };
        this.onstart?.();
      }
      stop() {
        this.onend?.();
      }
      abort() {
        talk.hear = null;
      }
    }
    // Chromium offers its recogniser under this prefixed name, so the app picks up the replacement
    // without knowing of it.
    Object.assign(window, { talk, webkitSpeechRecognition: Recognition });
    const play = HTMLMediaElement.prototype.play;
    HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
      // Counts on the event and not on the call, because a call to play can still be refused.
      this.addEventListener('playing', () => {
        talk.playing++;
        talk.started++;
      });
      // One sound can fire several of these events, such as "pause" and then "ended". Math.max
      // keeps the count from falling below zero.
      for (const end of ['ended', 'pause', 'emptied']) {
        this.addEventListener(end, () => (talk.playing = Math.max(0, talk.playing - 1)), { once: true });
      }
      // Returns the promise of the real method, so that the app sees a sound start or fail as
      // usual.
      return play.call(this);
    };
  });
}

/** This browser's microphone beeps, which would keep each utterance open. */
const localKeys = { ravo_vad_keepalive: 'false', ravo_silence_sensitivity: 'high' };

/** An answer with the data of a meal. It is short, since long answers take more time to be read aloud. */
const rice = (name: string) =>
  `${name}.\n\n\`\`\`json\n${JSON.stringify({ name, portion: '350 g', calories: 472, carbs: 60 })}\n\`\`\``;

/**
 * Takes a snapshot, so a test that waits for a sound has to poll it.
 */
const talkOf = (page: Page) => page.evaluate(() => ({ ...(window as unknown as { talk: Talk }).talk }));

/**
 * These must match the app's texts. The tests also read Ravo's state from them: `listening` is
 * shown while it hears, and `tap` names the button once it is at rest.
 */
const labels = {
  en: {
    listening: 'Listening...',
    tap: 'Tap to speak',
    breakIn: 'Interrupt and speak',
    record: 'Record',
    close: 'Close',
    keep: 'Keep',
    type: 'Type a message',
  },
  zh: {
    listening: '正在聆听...',
    tap: '轻触开始对话',
    breakIn: '打断并说话',
    record: '记录',
    close: '关闭',
    keep: '保留',
    type: '输入文字',
  },
};

async function say(page: Page, words: string, listening: string): Promise<void> {
  // The timeout is long because Ravo may still be speaking.
  await expect(page.getByText(listening)).toBeVisible({ timeout: 20_000 });
  // On a busy machine the microphone opens later than this text appears.
  await page.waitForFunction(() => (window as unknown as { talk: Talk }).talk.hear);
  // Words said while `hear` is null would be dropped without an error, which is why both waits
  // come first.
  await page.evaluate((text) => (window as unknown as { talk: Talk }).talk.hear?.(text), words);
}

/**
 * Sorted by id, so the rows stand in the order in which they were recorded. Some tests rely on
 * this.
 */
const mealsOf = (userId: string) =>
  backend.sql<{ food_name: string; meal_type: string | null; source: string; water: number }>(
    `select food_name, meal_type, source, water from meal_records where user_id = $1 order by id`,
    [userId],
  );

for (const language of ['en', 'zh'] as const) {
  const t = labels[language];
  // 16 oz are 16 × 29.57 ml, hence the 473 ml in the English answer. The Chinese sentence names
  // millilitres, which stay as they are.
  const words = {
    en: {
      meal: 'I had a bowl of rice with chicken for lunch',
      food: 'Rice and chicken',
      offer: 'Would you like to record it?',
      yes: 'yes please',
      recorded: /^Recorded: Rice and chicken, .* as Lunch/,
      water: 'I drank 16 oz of water',
      poured: 'Recorded 473ml of water.',
    },
    zh: {
      meal: '我中午吃了一碗米饭和鸡肉',
      food: '米饭和鸡肉',
      offer: '需要记录吗？',
      yes: '好的',
      recorded: /^已记录：米饭和鸡肉，.*午餐/,
      water: '喝了500毫升水',
      poured: '已记录 500ml 饮水。',
    },
  }[language];

  test(`says a meal, hears the answer, and after a yes it stands in the day (${language})`, async ({
    page,
  }) => {
    await withVoice(page);
    const { user } = await openApp(page, { path: '/ravo', language, localKeys });
    // The only scripted reply of this test. Ravo handles the "yes" and the water without the AI.
    await backend.scriptAi({ user: user.id, mode: 'voice', reply: rice(words.food) });
    await page.getByRole('button', { name: t.tap }).click();
    await say(page, words.meal, t.listening);
    await expect(page.getByText(words.offer)).toBeVisible();
    // Checks `started` and not `playing`, as the short sound may already be over at this point.
    await expect.poll(async () => (await talkOf(page)).started).toBeGreaterThan(0);

    // After its question, Ravo listens again by itself.
    await say(page, words.yes, t.listening);
    await expect(page.getByText(words.recorded)).toBeVisible();
    // Lunch comes from the sentence, since the test may run at any hour.
    expect(await mealsOf(user.id)).toMatchObject([{ food_name: words.food, meal_type: 'lunch' }]);

    // A tap on the middle of this button interrupts the confirmation, even if something covers the button.
    await page.getByRole('button', { name: t.breakIn }).click({ force: true });
    await say(page, words.water, t.listening);
    await expect(page.getByText(words.poured)).toBeVisible();
    expect((await mealsOf(user.id)).at(-1)).toMatchObject({ source: 'quick_water' });
  });
}

/** Sentences with the answers that Ravo gives by itself. Null where Ravo asks the AI. */
const said: Record<AppLocale, [words: string, answer: string | RegExp | null][]> = {
  en: [
    ['Should I drink 64 oz of water a day?', null],
    ['I did not drink 16 oz of water', null],
    ['I drank two glasses of water', 'Recorded 500ml of water.'],
    ['I had chicken with the skin removed', null],
    ['Yesterday I had pasta, was that too much?', null],
    ['I had chicken with the skin removed', null],
    ['as a snack', /^Recorded: Chicken, .* as Snack/],
  ],
  zh: [
    ['每天喝2000毫升水够吗？', null],
    ['我今天没喝500毫升水', null],
    ['我喝了两杯水', '已记录 500ml 饮水。'],
    ['吃了去掉皮的鸡肉', null],
    ['是不是太多了', null],
    ['吃了去掉皮的鸡肉', null],
    ['零食', /^已记录：Chicken，.*零食/],
  ],
};

for (const language of ['en', 'zh'] as const) {
  test(`records what was eaten and drunk, and nothing that was only spoken of (${language})`, async ({
    page,
  }) => {
    const { type } = labels[language];
    const { user } = await openApp(page, { path: '/ravo', language, localKeys: { ravo_muted: 'true' } });
    // The turn's number makes each reply unique, so that an earlier answer on the page cannot pass
    // for the present one.
    for (const [turn, [words, answer]] of said[language].entries()) {
      const reply = `Answer ${turn}`;
      const food = { name: 'Chicken', portion: '200 g', calories: 330 };
      // Sentences about chicken get a reply with food data, which leads to an offer. The pasta
      // question gets plain text, so nothing of it can be recorded.
      const data = /chicken|鸡/.test(words) ? `\n\n\`\`\`json\n${JSON.stringify(food)}\n\`\`\`` : '';
      if (!answer) await backend.scriptAi({ user: user.id, mode: 'voice', reply: reply + data });
      await page.getByRole('button', { name: type }).click();
      await page.getByRole('textbox', { name: type }).fill(words);
      await page.keyboard.press('Enter');
      await expect(page.getByText(answer ?? reply)).toBeVisible();
      // Waits until Ravo is at rest, so that the next sentence does not run into this turn.
      await expect(page.getByRole('button', { name: labels[language].tap })).toBeVisible();
    }
    // The lists must also be equally long, so a record made from a question or a denial fails
    // here. Two glasses count as 250 ml each, and the chicken that was mentioned twice is stored
    // once.
    expect(await mealsOf(user.id)).toMatchObject([
      { source: 'quick_water', water: 500 },
      { food_name: 'Chicken', meal_type: 'snack' },
    ]);
  });
}

test('an allergy counts from the first question after the set-up', async ({ page }) => {
  const profile = { dietary_restrictions: ['nut_allergy'] };
  await openApp(page, { path: '/ravo', as: { profile }, localKeys });
  await page.getByRole('button', { name: 'Type a message' }).click();
  await page.getByRole('textbox', { name: 'Type a message' }).fill('What is a good snack?');
  await page.keyboard.press('Enter');
  // The pattern is tied to the end of the text, so a suggestion of nuts after the yogurt would
  // fail.
  await expect(page.getByText(/For a snack, go for fruit or plain yogurt\.$/)).toBeVisible();
});

test('a question that was left open is answered after a restart', async ({ page }) => {
  await withVoice(page);
  const { user } = await openApp(page, { path: '/' });
  // The delay outlasts the steps up to the reload, so the question is still unanswered when the
  // app restarts.
  await backend.scriptAi({ user: user.id, mode: 'voice', reply: 'Too late.', delayMs: 60_000 });
  await page.getByRole('tab', { name: 'Ravo' }).click();
  await page.getByRole('button', { name: 'Type a message' }).click();
  const field = page.getByRole('textbox', { name: 'Type a message' });
  await expect(field).toBeFocused();
  await field.fill('Is fish good for me?');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Is fish good for me?').first()).toBeVisible();
  // Matches 4:50 to 4:59, a conversation of five minutes that has just begun.
  await expect(page.getByText(/^Timer 4:5/)).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByText(/4m\d\ds remaining/)).toBeVisible();
  await page.getByRole('button', { name: 'Keep' }).click();

  await page.reload();
  // The kept conversation goes on counting down on the start page after the reload.
  await expect(page.getByText(/^4m\d\ds$/).first()).toBeVisible();
  // Has to be queued before the tab is opened, because the return to Ravo is what gets the open
  // question answered.
  await backend.scriptAi({ user: user.id, mode: 'voice', reply: 'Yes, twice a week.' });
  await page.getByRole('tab', { name: 'Ravo' }).click();
  await expect(page.getByText('Is fish good for me?')).toBeVisible();
  await expect(page.getByText('Yes, twice a week.')).toBeVisible();
});

test('a meal stays on offer through other talk and a return, and is recorded once', async ({ page }) => {
  const { user } = await openApp(page, { path: '/', localKeys: { ravo_muted: 'true' } });
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const type = async (words: string, reply: string) => {
    // Each sentence typed with this helper goes to the AI, so its reply is queued first.
    await backend.scriptAi({ user: user.id, mode: 'voice', reply });
    await button('Type a message').click();
    await page.getByRole('textbox', { name: 'Type a message' }).fill(words);
    await page.keyboard.press('Enter');
  };
  await page.getByRole('tab', { name: 'Ravo' }).click();
  await type('I had rice and chicken for lunch', rice('Rice and chicken'));
  await expect(page.getByText('About 472 kcal. Would you like to record it?')).toBeVisible();
  await type('What about dinner?', 'Some fish.');
  await expect(page.getByText('Back to Rice and chicken.')).toBeVisible();
  // This reply is a bare mark instead of a sentence. The page then shows "Ask again", and that tap
  // needs a second reply, which is queued before it.
  await type('And fish?', '[CAMERA]');
  await backend.scriptAi({ user: user.id, mode: 'voice', reply: 'Twice a week.' });
  await button('Ask again').click();
  await expect(page.getByText('Twice a week.')).toBeVisible();

  await button('Close').click();
  await button('Keep').click();
  await page.getByRole('tab', { name: 'Ravo' }).click();
  await button('Record').click();
  const recorded = page.getByText('Recorded: Rice and chicken, 472 kcal as Lunch.');
  await expect(recorded).toBeVisible();
  await page.reload();
  await expect(recorded).toBeVisible();
  // The reload above shows that the offer is gone for good and does not come back with the stored
  // conversation.
  await expect(button('Record')).toHaveCount(0);
  expect(await mealsOf(user.id)).toHaveLength(1);
});

test('of two foods on offer each is recorded once, also after a friendly yes', async ({ page }) => {
  const { user } = await openApp(page, { path: '/ravo', localKeys: { ravo_muted: 'true' } });
  const food = (name: string, calories: number) =>
    `Tasty.\n\n\`\`\`json\n${JSON.stringify({ name, portion: '1 serving', calories })}\n\`\`\``;
  // Types the words, unlike the outer function of this name. A null reply stands for a sentence
  // that Ravo answers without the AI.
  const say = async (words: string, reply: string | null, answer: string | RegExp) => {
    // The answer comes after the food was stored, as it does with the real AI.
    if (reply) await backend.scriptAi({ user: user.id, mode: 'voice', reply, delayMs: 1000 });
    await page.getByRole('button', { name: 'Type a message' }).click();
    await page.getByRole('textbox', { name: 'Type a message' }).fill(words);
    await page.keyboard.press('Enter');
    await expect(page.getByText(answer)).toBeVisible();
    await expect(page.getByRole('button', { name: 'Tap to speak' })).toBeVisible();
  };
  await say(
    'I had pancakes for breakfast',
    food('Pancakes', 350),
    'About 350 kcal. Would you like to record it?',
  );
  await say('and a banana', food('Banana', 105), 'About 105 kcal. Would you like to record it?');
  // This yes goes to the latest offer, the banana, and Ravo then returns to the older one. The AI
  // still gets the sentence, as it is more than a plain yes.
  await say(
    'Yes, it was delicious',
    'Good to hear.',
    'Back to Pancakes. About 350 kcal. Would you like to record it?',
  );
  await say('yes please', null, /^Recorded: Pancakes, 350 kcal/);
  // The AI's data contains the pancakes once more, although they are recorded already.
  await say('and a glass of orange juice', food('Pancakes and orange juice', 460), /^About 110 kcal/);
  // The pancakes are taken off the AI's total: 460 − 350 leaves 110 kcal, and only the juice
  // remains in the name.
  await say("I'm fine, log it", null, /^Recorded: Orange juice, 110 kcal/);
  const names = (await mealsOf(user.id)).map(({ food_name: name }) => name);
  // The banana stands first because the latest offer was accepted first.
  expect(names).toEqual(['Banana', 'Pancakes', 'Orange juice']);
});

test('a meal logged with the camera is discussed, and not offered once more', async ({ page }) => {
  await withVoice(page);
  const { user } = await openApp(page, {
    path: '/ravo',
    localKeys: { ...localKeys, photo_ai_consent_v1: 'true' },
  });
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await button('Log Meal').click();
  await button('Describe by typing').click();
  const field = page.getByRole('textbox', { name: 'Describe your meal' });
  await expect(field).toBeFocused();
  await field.fill('a bowl of rice with chicken');
  await field.press('Enter');
  await button('Record Meal').click();
  // The worst answer of the AI: it describes the food as if it were new.
  await backend.scriptAi({ user: user.id, mode: 'voice', reply: rice('Rice and chicken') });
  // Choosing the meal stores it and starts the talk about it, so the reply has to be queued by
  // then.
  await button('Lunch').click();
  await expect(page.getByText('Rice and chicken.', { exact: true })).toBeVisible({ timeout: 15_000 });
  await expect(page.getByRole('button', { name: 'Tap to speak' })).toBeVisible({ timeout: 15_000 });
  // A count of zero passes at once if the offer is merely late. The wait for "Tap to speak" above
  // makes sure that the answer is complete.
  await expect(page.getByText('Would you like to record it?')).toHaveCount(0);
  expect(await mealsOf(user.id)).toHaveLength(1);

  // A long press on the timer ends the conversation.
  const timer = await page.getByRole('button', { name: /^Timer/ }).boundingBox();
  if (!timer) throw new Error('no timer');
  // Uses the raw mouse, since the button has to stay down. The point is counted from the timer's
  // top left corner.
  await page.mouse.move(timer.x + 40, timer.y + 14);
  await page.mouse.down();
  // Checked before the button is released: the length of the press ends the conversation, not the
  // release.
  await expect(page.getByText('Tap to start a conversation')).toBeVisible();
  await page.mouse.up();
  await expect(page.getByRole('button', { name: /^Timer/ })).toHaveCount(0);
});
