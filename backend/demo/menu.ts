/** A dish under both its names, as on a bilingual menu, and the foods it is made of. */
export interface Dish {
  name: string;
  made: string;
}

const dishes = (lines: readonly (readonly [name: string, made: string])[]): readonly Dish[] =>
  lines.map(([name, made]) => ({ name, made }));

export const BREAKFASTS = dishes([
  ['牛奶燕麦 Oatmeal with milk', 'oatmeal, 200 ml milk'],
  ['鸡蛋吐司 Eggs on toast', '2 eggs, toast'],
  ['酸奶坚果香蕉 Yogurt, nuts and banana', 'yogurt, nuts, banana'],
  ['白粥配鸡蛋 Congee with egg', 'congee, egg'],
  ['包子和牛奶 Stuffed bun with milk', 'stuffed bun, milk'],
]);

export const LUNCHES = dishes([
  ['牛肉面 Beef noodles', 'beef noodles'],
  ['鸡胸肉饭 Chicken with rice', 'chicken breast, 150 g rice, vegetables'],
  ['三文鱼沙拉 Salmon salad', 'salmon, salad'],
  ['饺子配青菜 Dumplings with greens', 'dumplings, vegetables'],
  ['虾仁拌面 Noodles with shrimp', '200 g noodles, shrimp, vegetables'],
  ['豆腐青菜饭 Tofu, greens and rice', 'tofu, vegetables, rice'],
]);

export const DINNERS = dishes([
  ['清蒸鱼配米饭 Steamed fish with rice', 'fish, 150 g rice, vegetables'],
  ['牛排配西兰花 Steak with broccoli', 'steak, broccoli'],
  ['鸡肉沙拉 Chicken salad', 'chicken, salad'],
  ['虾仁豆腐 Shrimp with tofu', 'shrimp, tofu, vegetables, 100 g rice'],
  ['番茄鸡蛋面 Noodles with egg', '250 g noodles, egg, vegetables'],
  ['披萨和沙拉 Pizza and salad', 'pizza, salad'],
]);

export const SNACKS = dishes([
  ['苹果 Apple', 'apple'],
  ['香蕉 Banana', 'banana'],
  ['坚果 Nuts', 'nuts'],
  ['酸奶 Yogurt', 'yogurt'],
  ['蛋糕 Slice of cake', 'cake'],
]);

export const COFFEE: Dish = { name: '美式咖啡 Americano', made: 'coffee' };
