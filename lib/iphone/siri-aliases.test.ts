/*
 * Checks the aliases of supplements and drinks, including names that have none.
 */
import { expect, it } from 'vitest';

import { coffeeAliases, supplementAliases } from '@/lib/iphone/siri-aliases';

// The cleaned product name comes first, then whole groups in the order of the list. "DHA" gets
// nothing because its group holds only the name itself.
it.each([
  ['Vitamin D3 2000 IU Softgels', ['Vitamin D3', '维生素D', '维D', 'Vitamin D', 'Vit D']],
  ['鱼油软胶囊 1000mg', ['鱼油', '欧米伽3', 'Fish Oil', 'Omega-3']],
  ['Vit C', ['维生素C', '维C', 'Vitamin C']],
  ['DHA', []],
  [
    'Calcium + Vitamin D3 (Extra Strength)',
    ['Calcium Vitamin D3', '维生素D', '维D', 'Vitamin D', 'Vit D', '钙', '钙片', 'Calcium'],
  ],
  ['Environ Drops', ['Environ']],
])('the supplement %s has other names', (name, aliases) => {
  expect(supplementAliases(name)).toEqual(aliases);
});

it.each([
  ['Latte · Oat milk', ['Latte']],
  ['美式咖啡（大杯）', ['美式咖啡']],
  ['Espresso', []],
])('the drink %s has other names', (name, aliases) => {
  expect(coffeeAliases(name)).toEqual(aliases);
});
