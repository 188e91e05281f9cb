/*
 * Lets a journey log drinks on the home tab in either language and compare the figures on screen
 * with the database. homeOf binds the page, the language and the user; storedDay reads the totals
 * without the app. compareDay joins the two: it takes the stored day first, then looks for its
 * numbers on home, the track tab and the list of meals.
 */
import { expect, type Locator, type Page } from '@playwright/test';

import { fmt, getI18n, type AppLocale } from '@/constants/i18n';

import { backend, scrollTo } from './fixtures';

/**
 * `satisfies` demands both languages for each word and still keeps the exact keys, which word()
 * needs for its parameter type.
 */
const WORDS = {
  back: { en: 'Back', zh: '返回' },
  coffee: { en: 'Coffee', zh: '咖啡' },
  latte: { en: 'Latte', zh: '拿铁' },
  logLatte: { en: 'Log · Coffee · Latte', zh: '记录 · 咖啡 · 拿铁' },
  water: { en: 'Water', zh: '喝水' },
  logWater: { en: 'Log · Water · 250 ml', zh: '记录 · 饮水 · 250 ml' },
} satisfies Record<string, Record<AppLocale, string>>;

/** The stored totals of today. Waits until the day's row and its records agree, as they do after the last request. */
export async function storedDay(userId: string) {
  // The left join keeps a day without records, with sums of 0. The slow_jogging filter belongs to
  // the join, as in the where clause it would drop such a day. Quick water counts towards `ml` but
  // not `foods`. No date is given and the first row is taken, so the user should have a single
  // day.
  const read = async () => {
    const [day] = await backend.sql<{
      kcal: number;
      ml: number;
      eaten: number;
      drunk: number;
      foods: number;
    }>(
      `select round(d.intake_calories_current)::int as kcal, round(d.intake_water_current)::int as ml,
         coalesce(round(sum(m.calories)), 0)::int as eaten, coalesce(round(sum(m.water)), 0)::int as drunk,
         (count(m.id) filter (where m.source <> 'quick_water'))::int as foods
       from daily_input d left join meal_records m
         on m.user_id = d.user_id and m.date = d.date and m.source <> 'slow_jogging'
       where d.user_id = $1 group by d.id`,
      [userId],
    );
    return day;
  };
  await expect
    .poll(async () => {
      // While a record is still on its way the figures differ: a day at 150 kcal with nothing in
      // its records gives [150, 0], and the poll goes on.
      const { kcal, ml, eaten, drunk } = await read();
      return [kcal - eaten, ml - drunk];
    })
    .toEqual([0, 0]);
  const { kcal, ml, foods } = await read();
  return { kcal, ml, foods };
}

/** Opens a collapsed card of home. */
export async function openCard(header: Locator) {
  // Expects a closed card, since the check below waits for the open state.
  await header.click();
  await expect(header).toHaveAttribute('aria-expanded', 'true');
}

/** Actions on the home tab and checks of its figures. `userId` is a function because some journeys sign up later. */
export function homeOf(page: Page, language: AppLocale, userId: () => string) {
  const t = getI18n(language);
  const word = (name: keyof typeof WORDS) => WORDS[name][language];
  // Leaves out buttons of the same name that are in the page but hidden.
  const button = (name: string | RegExp) =>
    page.getByRole('button', { name, exact: true }).filter({ visible: true });
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).filter({ visible: true });

  return {
    ...{ t, button, tab },

    async drinkLatte() {
      await tab(word('coffee')).click();
      await page.getByRole('radio', { name: word('latte'), exact: true }).click();
      await button(word('logLatte')).click();
      await expect(page.getByText(`✓ ${fmt(t.coffeeAdded, { name: word('latte') })}`)).toBeVisible();
    },
    async drinkWater(glasses: number) {
      const stored = async () =>
        (await backend.sql(`select 1 from meal_records where user_id = $1 and water = 250`, [userId()]))
          .length;
      // Glasses logged earlier count as well, so the target is relative: with 2 stored, the next
      // ones wait for 3, 4 and so on.
      const before = await stored();
      await tab(word('water')).click();
      for (let glass = 1; glass <= glasses; glass++) {
        await button(word('logWater')).click();
        await expect.poll(stored).toBe(before + glass);
        await expect(button(word('logWater'))).toBeEnabled();
      }
    },

    /** Checks that home, the track tab and the list of meals show what is stored. */
    async compareDay() {
      const day = await storedDay(userId());
      const { kcal, ml, foods } = day;
      await expect(button(`${t.todayIntake}, ${kcal} kcal`)).toBeVisible();
      // The pattern stops at the slash because the figure after it is not compared.
      await expect(button(new RegExp(`^${t.todayWaterTitle}, ${ml} ml /`))).toBeAttached();
      await tab(t.tabTrack).click();
      await expect(page.getByText(`${kcal} kcal`, { exact: true }).first()).toBeVisible();
      await tab(t.tabHome).click();
      const manage = page.getByRole('link', { name: t.quickActionManage });
      await scrollTo(manage);
      await manage.click();
      const sum = `${t.recorded} ${fmt(t.mealsCount, { n: foods, cal: kcal })}`;
      // A day with nothing but quick water has no foods, so the list has to say that there are no
      // meals although `ml` is above 0.
      await expect(page.getByText(foods > 0 ? sum : t.noMealsToday)).toBeVisible();
      await button(word('back')).click();
      return day;
    },
  };
}
