/*
 * Holds the nutrition table behind the replies about food, written out as constants. An entry ties
 * the words a user may say to the figures of one portion, to amounts in 100 g and to a remark in
 * both languages. `KINDS` in food-kinds.ts is computed from the table when that module loads: it
 * copies the entries for fish and nuts under new names and recalculates the sweet drinks without
 * sugar, so an edit here reaches those foods as well. `HOME_MEAL` has the same shape but stands
 * outside the array, so a pass over `FOODS` does not meet it.
 */
import type { Bilingual } from '../locale';
import type { Amounts, Makeup } from './micronutrients';

/**
 * Figures come on two scales: `portion` is for the whole portion, `own` for 100 g. A banana of 120
 * g with 358 mg of potassium in 100 g thus has about 430 mg, which is what its note refers to.
 * When a weight changes, the seven numbers of `portion` and the note have to be changed by hand,
 * while `own` stays. `portion` is read by position, so the order of its numbers is fixed. In each
 * bilingual pair Chinese comes first, and other modules take the pairs apart in that order.
 */
export interface Food {
  /** A reply uses the name that the user said, or else the first. */
  names: readonly Bilingual[];
  /** Other words that mean the first name. */
  also?: readonly string[];
  /** One portion: grams, kcal, protein, net carbs, fat, fiber (g), glycaemic index. */
  portion: readonly [number, number, number, number, number, number, number];
  /**
   * Names the whole portion, not one piece of it. A portion of bread is two slices of 30 g, so its
   * word is "serving", and "slice" is listed under `piece`; with "slice" here, one slice would
   * stand for 60 g. Cake has no `piece` and its portion is a single slice, so there the word is
   * right. Where English has no measure word, the food itself is used, as in "egg" or "apple".
   * Kinds made from an entry keep this word: walnuts come by the handful, and sugar-free cola by
   * the can.
   */
  serving: Bilingual;
  /** The weight of one piece, if a portion has several, and the words that count the pieces ('' for no word). */
  piece?: { grams: number; counted: readonly string[] };
  /**
   * How much of each food group goes into the food. The numbers are factors, not shares of a
   * whole: they may exceed 1, as for bread with 1.8 grain, and need not add up to 1, as for pizza
   * with 2.25 in total or congee with 0.45. In beef noodles they do follow the parts: 90 g of beef
   * in 500 g gives 0.18, and 230 g of noodles gives 0.46. An amount that the groups would get
   * wrong belongs in `own`. A 0 there is a statement too, as for vitamin A in fries, and is not
   * the same as leaving the key out.
   */
  made: Makeup;
  /** Amounts in 100 g that differ from those of the food's group. */
  own: Amounts;
  /** Main components of a dish and their weight in one portion. */
  parts?: readonly { name: Bilingual; grams: number; count?: number }[];
  /**
   * Left out for food, since the type does not allow false. Together with added sugars in `own`,
   * it makes food-kinds.ts derive a sugar-free kind, which now happens for milk tea and cola but
   * not for milk or coffee. Milk tea has 7 g of added sugar in 100 g, so 35 g in its 500 g: the
   * derived kind has 58 - 35 = 23 g of carbs and 333 - 4 × 35 = 193 kcal. A drink in this table
   * should have at least 1 kcal, as black coffee does with 4, because the app takes a drink with 0
   * kcal for water.
   */
  drink?: true;
  /** A dietitian's remark on one portion. */
  note: Bilingual;
}

/**
 * Builds the list of counting words for foods that are usually counted one by one, and adds the
 * special ones of a food, such as 颗 and 粒 for nuts. The empty string lets a bare number count
 * pieces: "10 dumplings" are ten pieces of 20 g, which is one portion of 200 g. Bread and pizza
 * write out their own lists without the empty string, so that a number with no word is not tied to
 * slices. Fries also have their own list, which accepts a bare number but leaves out 个 and 只.
 */
const each = (...counted: string[]) => ['', '个', '只', 'piece', 'pieces', ...counted];

/**
 * The first English name of an entry also serves as a key: food-kinds.ts finds "fish" and "nuts"
 * by it, and after a renaming cod or walnuts would vanish without an error. Names are put into
 * patterns unescaped in unclear.ts, so they must not contain characters such as brackets or plus
 * signs. Some contain others, as 牛肉面 contains 牛肉 and "milk tea" contains "milk", so a search has
 * to settle which one wins. Derived kinds share nested objects such as `made` with their entry, so
 * entries must not be changed at run time.
 */
export const FOODS: readonly Food[] = [
  {
    names: [['米饭', 'rice']],
    also: ['白饭', '白米饭'],
    portion: [200, 232, 5.2, 50.6, 0.6, 0.6, 73],
    serving: ['碗', 'bowl'],
    made: { grain: 1 },
    own: { sodium: 2, sugars: 0.1 },
    note: [
      '米饭供能快，但膳食纤维少、升糖偏快；配一份蔬菜和一掌心的鱼、肉或豆腐，这一餐就均衡了。',
      'Rice gives quick energy but little fiber, and it raises blood sugar fairly fast. Add vegetables and a palm-sized piece of fish, meat or tofu to balance it.',
    ],
  },
  {
    names: [['粥', 'congee']],
    also: ['白粥', '稀饭', 'rice porridge'],
    portion: [300, 138, 3.3, 29.7, 0.6, 0.3, 69],
    serving: ['碗', 'bowl'],
    made: { grain: 0.45 },
    own: { sodium: 3, sugars: 0.05 },
    note: [
      '白粥好消化，但饱腹感短、蛋白质少；加一个鸡蛋或一小碟豆腐，上午就不容易饿。',
      'Congee is gentle on the stomach but short on protein, so hunger returns soon. An egg or some tofu on the side makes it last.',
    ],
  },
  {
    names: [['馒头', 'steamed bun']],
    also: ['mantou'],
    portion: [100, 223, 7, 44.4, 1.1, 1.3, 85],
    serving: ['个', 'bun'],
    made: { grain: 1.2 },
    own: { sodium: 165, sugars: 1.5, potassium: 138, phosphorus: 107 },
    note: [
      '馒头脂肪低，但升糖快；和鸡蛋、蔬菜一起吃，血糖会更平稳，偶尔换成全麦的更好。',
      'A steamed bun is low in fat but raises blood sugar quickly. Eat it with egg and vegetables, or choose whole-wheat now and then.',
    ],
  },
  {
    names: [['包子', 'stuffed bun']],
    also: ['肉包', 'baozi', 'bao bun'],
    portion: [100, 227, 7.3, 36, 6, 1.5, 55],
    serving: ['个', 'bun'],
    made: { meat: 0.2, grain: 0.7, vegetable: 0.1 },
    own: { sodium: 310, sugars: 3, added_sugars: 1.5 },
    note: [
      '包子有主食也有馅，一个当早餐略少；配一杯牛奶或豆浆，蛋白质就够了。',
      'A stuffed bun brings starch and filling together. One is a small breakfast: a glass of milk or soy milk adds the missing protein.',
    ],
  },
  {
    names: [['饺子', 'dumplings']],
    also: ['水饺', '煎饺', '锅贴', 'potstickers', 'gyoza'],
    portion: [200, 440, 18, 52, 18, 3, 55],
    serving: ['份', 'portion'],
    piece: { grams: 20, counted: each() },
    made: { meat: 0.25, grain: 0.5, vegetable: 0.25 },
    own: { sodium: 380, sugars: 1.5 },
    parts: [{ name: ['饺子', 'Dumplings'], grams: 200, count: 10 }],
    note: [
      '饺子有面、有肉、有菜，搭配不错；钠主要在馅和蘸料里，少蘸酱油多用醋就好。',
      'Dumplings have grains, meat and vegetables in one bite. Most of the salt is in the filling and the dip, so go for vinegar rather than soy sauce.',
    ],
  },
  {
    names: [['牛肉面', 'beef noodles']],
    also: ['牛肉拉面', '红烧牛肉面', 'beef noodle soup', 'beef ramen'],
    portion: [500, 520, 28, 65, 16, 3, 55],
    serving: ['碗', 'bowl'],
    made: { meat: 0.18, grain: 0.46, vegetable: 0.08 },
    own: { sodium: 290, sugars: 1, added_sugars: 0.2 },
    parts: [
      { name: ['面条', 'Noodles'], grams: 230 },
      { name: ['牛肉', 'Beef'], grams: 90, count: 4 },
      { name: ['青菜', 'Greens'], grams: 40 },
    ],
    note: [
      '这碗牛肉面蛋白质充足，热量适中；汤里的钠偏高，少喝几口会更好。',
      'This bowl has plenty of protein for a moderate number of calories. Much of its salt is in the broth, so leave some of it in the bowl.',
    ],
  },
  {
    names: [
      ['面条', 'noodles'],
      ['意面', 'pasta'],
    ],
    also: ['拉面', '汤面', '炒面', '拌面', '碗面', '意大利面', 'spaghetti', 'ramen'],
    portion: [300, 415, 14, 78, 4, 4, 50],
    serving: ['份', 'plate'],
    made: { grain: 1.3 },
    own: { sodium: 150, sugars: 1 },
    note: [
      '面食碳水比较集中，加一份绿叶菜和一些瘦肉、虾或鸡蛋，饱腹更久，营养也更全。',
      'This plate is mostly starch. Greens and some lean meat, shrimp or egg would round it off and keep you full for longer.',
    ],
  },
  {
    names: [
      ['面包', 'bread'],
      ['吐司', 'toast'],
    ],
    also: ['全麦面包', '切片面包'],
    portion: [60, 158, 5.4, 29, 2, 1.6, 72],
    serving: ['份', 'serving'],
    piece: { grams: 30, counted: ['片', 'slice', 'slices', 'piece', 'pieces'] },
    made: { grain: 1.8 },
    own: { sodium: 460, sugars: 5, added_sugars: 3.5 },
    parts: [{ name: ['面包片', 'Slices of bread'], grams: 60, count: 2 }],
    note: [
      '面包方便，但单吃升糖偏快；夹上鸡蛋、奶酪或牛油果会更耐饿，选全麦的纤维更多。',
      'Bread is handy but raises blood sugar quickly on its own. Egg, cheese or avocado makes it last, and whole-grain bread has more fiber.',
    ],
  },
  {
    names: [['燕麦', 'oatmeal']],
    also: ['麦片', '燕麦粥', '燕麦片', 'oats', 'porridge'],
    portion: [250, 170, 6, 27, 3.5, 4, 55],
    serving: ['碗', 'bowl'],
    made: { grain: 0.5 },
    own: { sodium: 4, sugars: 0.4, magnesium: 25, iron: 0.9, manganese: 0.6, phosphorus: 75, potassium: 70 },
    note: [
      '燕麦里的可溶性纤维有助于稳定血糖和胆固醇；加一把坚果或一杯牛奶，早餐就很完整。',
      'The soluble fiber in oats helps to steady blood sugar and cholesterol. A handful of nuts or a glass of milk makes it a complete breakfast.',
    ],
  },
  {
    names: [['鸡蛋', 'egg']],
    also: ['煮蛋', '煎蛋', '水煮蛋', '荷包蛋', '茶叶蛋', '炒蛋'],
    portion: [50, 72, 6.3, 0.4, 4.8, 0, 0],
    serving: ['个', 'egg'],
    made: { egg: 1 },
    own: { sodium: 130, sugars: 0.4 },
    note: [
      '鸡蛋是优质蛋白，还带来胆碱和维生素D；配一份主食和蔬菜，就是不错的一餐。',
      'Eggs have high-quality protein, choline and some vitamin D. With whole-grain bread and vegetables they make a good meal.',
    ],
  },
  {
    names: [
      ['鸡胸肉', 'chicken breast'],
      ['鸡肉', 'chicken'],
    ],
    also: ['鸡胸', '鸡腿'],
    portion: [150, 240, 46, 0, 5.4, 0, 0],
    serving: ['份', 'piece'],
    made: { meat: 1 },
    own: { sodium: 180, iron: 1, zinc: 1, vitamin_b12: 0.35, vitamin_b3: 12, vitamin_b6: 0.6, purine: 170 },
    note: [
      '蛋白质充足，脂肪很低，很适合控制体重时吃；再配一份蔬菜和少量粗粮更均衡。',
      'Plenty of protein for very little fat, a good choice while you watch your weight. Vegetables and a small serving of whole grains complete the plate.',
    ],
  },
  {
    names: [
      ['牛排', 'steak'],
      ['牛肉', 'beef'],
    ],
    portion: [150, 374, 39, 0, 24, 0, 0],
    serving: ['份', 'piece'],
    made: { meat: 1 },
    own: { sodium: 200, iron: 2.6, zinc: 5, vitamin_b12: 2.2 },
    note: [
      '牛肉富含蛋白质、铁和锌，饱和脂肪也不少；一周两三次、配大份蔬菜正合适。',
      'Beef is rich in protein, iron and zinc, and in saturated fat as well. Two or three times a week with a big side of vegetables is about right.',
    ],
  },
  {
    names: [['三文鱼', 'salmon']],
    also: ['鲑鱼'],
    portion: [120, 246, 25, 0, 16, 0, 0],
    serving: ['份', 'fillet'],
    made: { fish: 1 },
    own: { sodium: 160 },
    note: [
      '三文鱼蛋白质好消化，还带来DHA和维生素D；每周吃两次，对心脏和大脑都有益。',
      'Salmon has easily digested protein, DHA and vitamin D. Two servings a week are good for your heart and brain.',
    ],
  },
  {
    names: [['鱼', 'fish']],
    also: ['鱼肉', '清蒸鱼', '鲈鱼', 'white fish', 'sea bass'],
    portion: [150, 158, 34, 0, 2.2, 0, 0],
    serving: ['份', 'fillet'],
    made: { fish: 1 },
    own: {
      sodium: 120,
      dha: 200,
      vitamin_d3: 1.5,
      vitamin_e: 0.8,
      vitamin_b3: 2.5,
      vitamin_b12: 1.5,
      purine: 110,
    },
    note: [
      '白肉鱼蛋白质多、脂肪少，好消化；每周再吃一次三文鱼这类多脂鱼，DHA就够了。',
      'White fish has plenty of protein with hardly any fat. Have oily fish such as salmon once a week as well, for its DHA.',
    ],
  },
  {
    names: [['虾', 'shrimp']],
    also: ['虾仁', '大虾', '基围虾', 'prawns'],
    portion: [100, 99, 24, 0.2, 0.3, 0, 0],
    serving: ['份', 'portion'],
    piece: { grams: 12, counted: each('条', '尾') },
    made: { fish: 1 },
    own: {
      sodium: 220,
      cholesterol: 189,
      dha: 140,
      vitamin_d3: 0.1,
      zinc: 1.6,
      copper: 380,
      vitamin_b12: 1.4,
      vitamin_b3: 2.6,
      potassium: 259,
      iodine: 35,
    },
    note: [
      '虾几乎是纯蛋白，热量很低；胆固醇略高，一般人不必担心，尿酸高的话注意控制份量。',
      'Shrimp is almost pure protein with very few calories. Keep the portion small if you have gout.',
    ],
  },
  {
    names: [['豆腐', 'tofu']],
    also: ['豆干', 'bean curd'],
    portion: [150, 125, 13, 2.5, 7, 1.5, 15],
    serving: ['份', 'portion'],
    made: { soy: 1 },
    own: { sodium: 12, sugars: 0.6 },
    note: [
      '豆腐是很好的植物蛋白，还补钙；少油烹调、配绿叶菜和主食就很均衡。',
      'Tofu is a good source of plant protein, and of calcium too. Cook it with little oil and serve it with greens and rice or another grain.',
    ],
  },
  {
    names: [['沙拉', 'salad']],
    also: ['蔬菜沙拉', 'green salad'],
    portion: [200, 122, 3, 9, 7, 4, 20],
    serving: ['份', 'bowl'],
    made: { vegetable: 1 },
    own: { sodium: 150, sugars: 3.5, added_sugars: 0.5 },
    note: [
      '沙拉纤维和维生素丰富，但蛋白质偏少；加鸡胸肉、鸡蛋或豆子就能当正餐，酱料另放更好控制。',
      'Salad is full of fiber and vitamins but light on protein. Chicken, egg or beans turn it into a meal, and dressing on the side keeps the fat in check.',
    ],
  },
  {
    names: [
      ['蔬菜', 'vegetables'],
      ['西兰花', 'broccoli'],
    ],
    also: ['青菜', '炒青菜', '菠菜', '生菜', '油菜', '白菜', 'veggies', 'greens', 'spinach'],
    portion: [150, 54, 4, 6, 0.6, 4, 15],
    serving: ['份', 'portion'],
    made: { vegetable: 1.2 },
    own: { sodium: 90, sugars: 2 },
    note: [
      '蔬菜热量低，纤维、钾和叶酸都不错；每天三到五份，深色的占一半最好。',
      'Vegetables give fiber, potassium and folate for very few calories. Aim for three to five portions a day, half of them dark green, red or orange.',
    ],
  },
  {
    names: [['苹果', 'apple']],
    portion: [180, 94, 0.5, 20.6, 0.3, 4.3, 36],
    serving: ['个', 'apple'],
    made: { fruit: 1 },
    own: { sodium: 1, sugars: 10.4 },
    note: [
      '苹果带皮吃纤维更多，升糖也慢，是很好的加餐；配几颗坚果会更顶饿。',
      'An apple eaten with its skin is rich in fiber and gentle on blood sugar. A few nuts with it make the snack last.',
    ],
  },
  {
    names: [['香蕉', 'banana']],
    portion: [120, 112, 1.3, 24.3, 0.4, 3.1, 51],
    serving: ['根', 'banana'],
    made: { fruit: 1 },
    own: {
      sodium: 1,
      sugars: 12.2,
      potassium: 358,
      phosphorus: 22,
      magnesium: 27,
      vitamin_b6: 0.37,
      vitamin_c: 8.7,
      folic_acid: 20,
      manganese: 0.27,
      vitamin_b3: 0.67,
      vitamin_b5: 0.33,
    },
    note: [
      '香蕉是不错的加餐，一根就有四百多毫克钾，运动前后吃都合适。',
      'A banana is a good snack: it has over 400 mg of potassium and is just right before or after exercise.',
    ],
  },
  {
    names: [['牛奶', 'milk']],
    also: ['鲜奶', '纯牛奶'],
    portion: [250, 161, 8, 12, 9, 0, 31],
    serving: ['杯', 'glass'],
    made: { dairy: 1 },
    own: { sodium: 43, sugars: 4.8 },
    drink: true,
    note: [
      '一杯牛奶约有三百毫克钙和8克优质蛋白；想少些脂肪，可以选低脂的。',
      'A glass of milk has almost 300 mg of calcium and 8 g of high-quality protein. Choose low-fat milk if you want less saturated fat.',
    ],
  },
  {
    names: [['酸奶', 'yogurt']],
    also: ['yoghurt'],
    portion: [200, 125, 7, 9.4, 6.6, 0, 36],
    serving: ['杯', 'cup'],
    made: { dairy: 1 },
    own: { sodium: 46, sugars: 4.7 },
    note: [
      '无糖酸奶有蛋白质、钙和活性菌；加些水果和坚果就是很好的加餐，留意别选加糖的。',
      'Plain yogurt has protein, calcium and live cultures. Add your own fruit and nuts, and skip the sweetened kinds.',
    ],
  },
  {
    names: [
      ['坚果', 'nuts'],
      ['杏仁', 'almonds'],
    ],
    also: ['腰果', '花生', 'cashews', 'peanuts'],
    portion: [30, 187, 6, 4, 16, 3, 15],
    serving: ['把', 'handful'],
    piece: { grams: 1.5, counted: each('颗', '粒') },
    made: { nut: 1 },
    own: { sodium: 2, sugars: 4.5 },
    note: [
      '坚果的不饱和脂肪、镁和维生素E都很好；热量也高，一天一小把就够。',
      'Nuts are a good source of unsaturated fat, magnesium and vitamin E. They are high in calories too: one small handful a day is enough.',
    ],
  },
  {
    names: [['披萨', 'pizza']],
    also: ['比萨'],
    portion: [200, 524, 22, 62, 20, 4, 60],
    serving: ['份', 'serving'],
    piece: { grams: 100, counted: ['片', '块', '角', 'slice', 'slices', 'piece', 'pieces'] },
    made: { dairy: 1.2, grain: 0.9, vegetable: 0.15 },
    own: { sodium: 560, sugars: 3.5, added_sugars: 1, cholesterol: 22, potassium: 172 },
    parts: [{ name: ['披萨', 'Slices of pizza'], grams: 200, count: 2 }],
    note: [
      '披萨的热量、饱和脂肪和钠都偏高；吃一两片，配一大份沙拉，当天其他餐清淡些。',
      'Pizza is high in calories, saturated fat and salt. Two slices with a large salad are plenty, and keep the rest of the day light.',
    ],
  },
  {
    names: [['汉堡', 'burger']],
    also: ['汉堡包', 'hamburger', 'cheeseburger'],
    portion: [200, 498, 25, 40, 26, 2, 66],
    serving: ['个', 'burger'],
    made: { meat: 0.45, grain: 0.7, vegetable: 0.12, dairy: 0.3 },
    own: { sodium: 430, sugars: 4, added_sugars: 2.5 },
    parts: [
      { name: ['面包胚', 'Bun'], grams: 75 },
      { name: ['肉饼', 'Patty'], grams: 85 },
      { name: ['蔬菜与酱料', 'Vegetables and sauce'], grams: 40 },
    ],
    note: [
      '汉堡蛋白质不少，但脂肪和钠偏高；把薯条换成沙拉、可乐换成水，会轻松很多。',
      'A burger has good protein but a lot of fat and salt. A salad in place of fries and water in place of cola make the meal far lighter.',
    ],
  },
  {
    names: [['薯条', 'fries']],
    also: ['炸薯条', 'french fries'],
    portion: [120, 371, 4, 46, 18, 4.5, 63],
    serving: ['份', 'portion'],
    piece: { grams: 6, counted: ['', '根', 'piece', 'pieces'] },
    made: { vegetable: 0.6, grain: 0.4 },
    own: {
      sodium: 210,
      sugars: 0.3,
      potassium: 580,
      phosphorus: 125,
      vitamin_a: 0,
      vitamin_c: 5,
      calcium: 18,
      vitamin_k1: 11,
      folic_acid: 30,
    },
    note: [
      '薯条油和盐都不少，热量集中；偶尔吃小份就好，平时可以换成烤土豆。',
      'Fries pack a lot of oil and salt into a small portion. Have a small one now and then; a baked potato is the everyday choice.',
    ],
  },
  {
    names: [['蛋糕', 'cake']],
    also: ['奶油蛋糕', '小蛋糕', 'cupcake', 'muffin'],
    portion: [80, 290, 4, 38, 13.5, 0.8, 65],
    serving: ['块', 'slice'],
    made: { sweet: 1 },
    own: { sodium: 270, sugars: 30, added_sugars: 28 },
    note: [
      '一块蛋糕的添加糖大约就到了一天的建议上限；和朋友分着吃，或放在正餐之后少量享用。',
      'One slice has about a full day’s worth of added sugar. Share it, or enjoy a small piece after a meal.',
    ],
  },
  {
    names: [['奶茶', 'milk tea']],
    also: ['珍珠奶茶', 'bubble tea', 'boba tea', 'boba'],
    portion: [500, 333, 5, 58, 9, 0, 60],
    serving: ['杯', 'cup'],
    made: { dairy: 0.3 },
    own: { sodium: 25, sugars: 8.4, added_sugars: 7, caffeine: 15 },
    drink: true,
    note: [
      '这杯奶茶的添加糖超过一天的建议量；下次选三分糖、小杯，或者换成无糖茶加牛奶。',
      'This cup has more added sugar than you should have in a whole day. Next time, get a small one with less sugar, or plain tea with milk.',
    ],
  },
  {
    names: [['可乐', 'cola']],
    also: ['汽水', 'coke', 'soda'],
    portion: [330, 139, 0, 35, 0, 0, 63],
    serving: ['罐', 'can'],
    made: { drink: 1 },
    own: { sodium: 4, sugars: 10.6, added_sugars: 10.6, caffeine: 10, phosphorus: 10 },
    drink: true,
    note: [
      '一罐可乐约有35克糖，已超过一天的建议上限；换成气泡水加柠檬，口感相近又没有糖。',
      'One can has about 35 g of sugar, more than the limit for a day. Sparkling water with lemon gives you the fizz without it.',
    ],
  },
  {
    names: [['咖啡', 'coffee']],
    also: ['黑咖啡', '美式咖啡', '美式', 'americano'],
    portion: [240, 4, 0.5, 0.4, 0.1, 0, 0],
    serving: ['杯', 'cup'],
    made: { drink: 1 },
    own: {
      sodium: 2,
      caffeine: 40,
      potassium: 49,
      magnesium: 3,
      vitamin_b2: 0.08,
      vitamin_b3: 0.19,
      phosphorus: 3,
    },
    drink: true,
    note: [
      '黑咖啡几乎没有热量；一杯约含95毫克咖啡因，下午两点以后少喝，晚上睡得更好。',
      'Black coffee has next to no calories. A cup has about 95 mg of caffeine, so keep it to the first half of the day for better sleep.',
    ],
  },
];

/** Used for food that the table does not have. */
export const HOME_MEAL: Food = {
  names: [['家常餐', 'home-style meal']],
  portion: [350, 480, 22, 55, 18, 5, 55],
  serving: ['份', 'serving'],
  made: { meat: 0.25, grain: 0.45, vegetable: 0.35 },
  own: { sodium: 240, sugars: 2, added_sugars: 0.5 },
  note: [
    '这是按一份普通家常餐估算的；说出具体的菜名和份量，数字会更准。',
    'This is an estimate for an ordinary home-style serving. Tell me the dishes and the amounts, and the numbers will be more accurate.',
  ],
};
