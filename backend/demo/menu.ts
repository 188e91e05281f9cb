/** A dish: `name` has both languages, `made` lists its foods. */
export interface Dish {
  name: string;
  made: string;
}

/**
 * Both parts of a pair are strings, so the compiler can't notice a swapped pair: the title must
 * come first and the foods second.
 */
const dishes = (lines: readonly (readonly [name: string, made: string])[]): readonly Dish[] =>
  lines.map(([name, made]) => ({ name, made }));

export const BREAKFASTS = dishes([
  ['香蕉牛奶燕麦 Oatmeal, milk and banana', 'oatmeal, 200 ml milk, banana'],
  ['鸡蛋吐司配牛奶 Eggs, toast and milk', '2 eggs, toast, milk'],
  ['酸奶坚果香蕉 Yogurt, nuts and banana', 'yogurt, nuts, banana'],
  ['白粥包子鸡蛋 Congee, bun and egg', 'congee, stuffed bun, egg'],
  ['包子和牛奶 Stuffed bun with milk', 'stuffed bun, milk'],
]);

export const LUNCHES = dishes([
  ['牛肉面 Beef noodles', 'beef noodles'],
  ['鸡胸肉饭 Chicken with rice', 'chicken breast, rice, vegetables'],
  ['三文鱼沙拉配面包 Salmon salad and bread', 'salmon, salad, bread'],
  ['饺子配青菜 Dumplings with greens', 'dumplings, vegetables'],
  ['虾仁拌面 Noodles with shrimp', 'noodles, shrimp, vegetables'],
  ['豆腐鸡蛋饭 Tofu, egg and rice', 'tofu, egg, vegetables, rice'],
]);

/**
 * Amounts stand only where one is wanted, such as '150 g rice' here and '100 g rice' in the next
 * dish. The foods are separated by commas and an amount precedes its food, so new entries should
 * keep that pattern.
 */
export const DINNERS = dishes([
  ['清蒸鱼配米饭 Steamed fish with rice', 'fish, 150 g rice, vegetables'],
  ['牛排配西兰花 Steak, broccoli and rice', 'steak, broccoli, 100 g rice'],
  ['鸡肉沙拉配吐司 Chicken salad and toast', 'chicken, salad, toast'],
  ['虾仁豆腐饭 Shrimp, tofu and rice', 'shrimp, tofu, vegetables, rice'],
  ['青菜鸡蛋面 Noodles with egg and greens', '250 g noodles, egg, vegetables'],
  ['披萨和沙拉 Pizza and salad', 'pizza, salad'],
]);

export const SNACKS = dishes([
  ['苹果 Apple', 'apple'],
  ['香蕉 Banana', 'banana'],
  ['坚果 Nuts', 'nuts'],
  ['酸奶 Yogurt', 'yogurt'],
  ['蛋糕 Slice of cake', 'cake'],
]);

/**
 * This is one Dish and not a list of one, so code that takes a list needs `[COFFEE]`.
 */
export const COFFEE: Dish = { name: '美式咖啡 Americano', made: 'coffee' };
