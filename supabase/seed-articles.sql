-- The first articles of the learning centre, in the order in which the list shows them.
-- This file runs after seed.sql, which has the categories. It can run again: texts are renewed, counters stay.
-- Texts may contain headings (##, ###, ####), "- " and "1. " lists and **bold**, with blank lines between blocks.
with article (id, category, icon, minutes, day, flags, title, title_en, summary, summary_en, content, content_en) as (values
(1, 'metabolic', '📏', 2, '2026-01-04', '{featured,hot}',
$$代谢健康，先看这五个数字$$,
$$Five numbers that describe your metabolic health$$,
$$腰围、血压、血糖、甘油三酯和好胆固醇：一次体检就能看清的五项。$$,
$$Waist, blood pressure, glucose, triglycerides and HDL: one check-up shows all five.$$,
$$体重秤只能告诉你一件事。想知道身体处理能量的本事好不好，下面五个数字更有用，一次普通体检就能拿到。

## 五个数字

- **腰围**：男性达到 90 厘米、女性达到 85 厘米就该留意（中国标准）。
- **血压**：130/85 mmHg 及以上。
- **空腹血糖**：国内标准从 6.1 mmol/L 算起，5.6 以上就值得留意。
- **甘油三酯**：1.7 mmol/L 及以上。
- **高密度脂蛋白胆固醇**：低于 1.04 mmol/L，男女相同。

正在为某一项吃药的人，这一项也算超出。五项里有三项超出，医生称之为代谢综合征。它不是一种病，而是一个提醒：将来得 2 型糖尿病和心血管病的可能性更高。

## 腰围怎么量

站直，自然呼气，把软尺绕在最低一根肋骨和髂骨上缘的正中间，贴着皮肤，不要勒紧。

## 从哪里开始

超重的人减掉体重的 5% 到 10%，五个数字往往会一起变好。少喝含糖饮料，每周累计 150 分钟快走，睡够七小时，都是有把握的第一步。已经在服药的人，请和医生一起看结果，不要自己停药。$$,
$$A scale tells you one thing only. To see how well your body handles energy, five other numbers say more, and an ordinary check-up gives you all of them.

## The five numbers

- **Waist**: 102 cm (40 in) or more for men, 88 cm (35 in) or more for women. For people of East Asian descent the limits are lower, about 90 cm and 80 to 85 cm.
- **Blood pressure**: 130/85 mmHg or higher.
- **Fasting glucose**: 5.6 mmol/L (100 mg/dL) or higher.
- **Triglycerides**: 1.7 mmol/L (150 mg/dL) or higher.
- **HDL cholesterol**: below 1.0 mmol/L (40 mg/dL) for men, below 1.3 mmol/L (50 mg/dL) for women.

A value you take medicine for counts as well. Three out of five is what doctors call metabolic syndrome. It is not a disease in itself. It is a warning that type 2 diabetes and heart disease have become more likely.

## How to measure your waist

Stand up straight and breathe out. Put the tape halfway between your lowest rib and the top of your hip bone, close to the skin but not tight.

## Where to start

If you are overweight, losing 5 to 10% of your weight usually moves all five numbers at once. Fewer sugary drinks, 150 minutes of brisk walking a week and seven hours of sleep are a solid beginning. If you already take medicine, go through the results with your doctor before you change anything.$$),

(2, 'glucose', '🥗', 2, '2026-01-02', '{featured,hot}',
$$先吃菜，再吃饭：顺序也能稳血糖$$,
$$Vegetables first, rice last: why the order matters$$,
$$同样一顿饭，换个顺序吃，餐后血糖可以低不少。$$,
$$The same meal in a different order can mean a much smaller rise in blood glucose.$$,
$$饭菜不变、份量不变，只把顺序换一下：先吃蔬菜和肉蛋鱼豆，最后吃米饭或面条。听起来太简单，却有研究支持。

## 研究看到了什么

在一项针对 2 型糖尿病患者的小型研究里，同一批人吃同样的饭菜。先吃蔬菜和鸡肉、十五分钟后再吃面包和果汁的那天，餐后一小时的血糖比先吃主食时低了大约三分之一。参加的人不多，但后来的几项研究方向一致。

## 为什么有用

膳食纤维、蛋白质和脂肪会让胃排空得慢一些，糖就不会一下子涌进血液。先吃下去的菜和肉也让人更早觉得饱，主食自然吃得少一点。

## 在餐桌上怎么做

1. 先吃半碗到一碗蔬菜。
2. 接着吃鱼、肉、蛋或豆腐。
3. 最后吃主食，慢慢嚼。

盖饭、拌面分不开也没关系，先点一份青菜垫底就好。正在打胰岛素或服用磺脲类降糖药的人，餐后血糖降低后可能需要调整剂量，先测几天，再和医生商量。$$,
$$Same food, same portions, different order: vegetables and protein first, rice or noodles last. It sounds too simple, yet there is research behind it.

## What the studies saw

In a small study, people with type 2 diabetes ate the same meal on different days. When they had vegetables and chicken first, and the bread and juice fifteen minutes later, their glucose one hour after the meal was about a third lower than when they began with the bread. Few people took part, but later studies point the same way.

## Why it works

Fiber, protein and fat slow down the stomach, so sugar reaches the blood bit by bit. You also feel full sooner, and the last part of the meal shrinks by itself.

## At the table

1. Start with half a bowl to a full bowl of vegetables.
2. Move on to fish, meat, eggs or tofu.
3. Finish with rice, noodles or bread, and take your time.

If everything comes in one bowl, have a side salad first. One caution: if you use insulin or a sulfonylurea, a smaller rise after meals may call for a smaller dose. Check your glucose for a few days and talk to your doctor.$$),

(3, 'nutrition', '🌾', 2, '2026-02-01', '{new}',
$$每天 25 克膳食纤维，怎么吃得到$$,
$$25 grams of fiber a day, and how to get there$$,
$$大多数人只吃到一半。换几样主食和零食，差距就补上了。$$,
$$Most people get about half. A few swaps close the gap.$$,
$$膳食纤维不会被我们消化，却养着肠道里的细菌，也让血糖和胆固醇更平稳。汇总上百项研究的结果显示，每天吃到 25 至 29 克的人，得心脏病和 2 型糖尿病的风险明显更低。

## 食物里有多少

- 熟的小扁豆或黑豆 100 克：约 8 克
- 带皮苹果 1 个：约 4 克
- 燕麦片 40 克：约 4 克
- 煮熟的西兰花 100 克：约 3 克
- 全麦面包 1 片：2 至 3 克
- 白米饭 1 碗：不到 1 克

## 一天的搭配

早餐一碗燕麦加一个苹果，就有 8 克。午餐把三分之一的白米换成豆子，再加一大份青菜，又是 9 克左右；换成糙米约有 6 克。晚餐一份杂豆或西兰花，下午一小把坚果，25 克就到了。

## 慢慢加

平时吃得少的人，突然加量容易胀气。每周多加 5 克左右，同时多喝水，肠道就有时间适应。有肠梗阻史、肠道狭窄，或炎症性肠病正在发作的人，请先问医生适合吃多少。$$,
$$We cannot digest fiber, but the bacteria in our gut can, and it keeps glucose and cholesterol steadier. An analysis of well over a hundred studies found clearly less heart disease and type 2 diabetes among people who ate 25 to 29 grams a day.

## What food contains

- 100 g of cooked lentils or black beans: about 8 g
- 1 apple with its skin: about 4 g
- 40 g of oats: about 4 g
- 100 g of cooked broccoli: about 3 g
- 1 slice of whole-grain bread: 2 to 3 g
- 1 bowl of white rice: less than 1 g

## One day that adds up

Oats and an apple for breakfast bring 8 g. At lunch, replace a third of the rice with beans and add a large helping of greens: about 9 g more, or some 6 g with brown rice instead of beans. Broccoli or lentils in the evening and a handful of nuts in between, and you have reached 25.

## Take it slowly

If you are used to little fiber, a sudden jump means gas and cramps. Add about 5 g a week and drink more water, so your gut can adapt. If you have had a bowel obstruction, have a narrowed bowel or an inflammatory bowel disease that is flaring up, ask your doctor how much is right for you.$$),

(4, 'fasting', '⏰', 2, '2025-12-27', '{}',
$$16:8 限时进食，怎样开始才稳妥$$,
$$Starting 16:8 without making life hard$$,
$$它不神奇，但对不少人来说很省心。四步走，不用一上来就饿十六小时。$$,
$$It is no miracle, but many people find it easy to live with. Four steps, and no sudden sixteen hours.$$,
$$16:8 的意思是：一天里的进食集中在 8 小时内，其余 16 小时只喝不含热量的饮品。睡觉的时间也算在内，所以没有听上去那么难。

## 它能带来什么

在一项为期一年的研究里，限时进食加控制热量，和单纯控制热量相比，减重效果差不多。它的好处在于简单：不吃夜宵，少一顿零食，不必时时计算。如果八小时里吃得比平时还多，体重不会下降。

## 四步开始

1. 第一周先做到 12 小时不进食，例如晚上八点到早上八点。
2. 觉得轻松了，每隔几天推迟或提前一小时。
3. 把窗口放在白天，例如九点到五点，或十点到六点，比留到深夜更好。
4. 窗口里好好吃饭：每餐有蛋白质、蔬菜和主食。

## 什么时候该停

手抖、出冷汗、心慌多半是低血糖：马上喝半杯果汁或吃几块方糖。这些感觉、头晕，或者到了点就控制不住地猛吃，都说明它不适合你，恢复正常三餐就好。孕期和哺乳期、未成年、有进食障碍史，以及使用胰岛素、磺脲类或列净类（SGLT2 抑制剂）药物的人，不要自行尝试。$$,
$$16:8 means that you eat within eight hours and have only calorie-free drinks during the other sixteen. You sleep through half of them, so it is less harsh than it sounds.

## What to expect

In a trial that ran for a year, people who limited both their hours and their calories lost about as much weight as people who limited calories alone. The strength of the method is that it is simple: no late snacks, one less meal to think about. If you eat more than before within the eight hours, your weight will stay where it is.

## Four steps

1. In the first week, go twelve hours without food, for example from 8 pm to 8 am.
2. When that feels easy, add an hour every few days.
3. Keep the window in the daytime, such as 9 to 5 or 10 to 6, rather than late at night.
4. Eat properly within it: protein, vegetables and some starch at each meal.

## When to stop

Shaking, cold sweat and a racing heart usually mean low blood sugar: have half a glass of juice or a few sugar cubes at once. If you feel any of this, get dizzy, or lose control of your eating once the window opens, this is not for you. Go back to regular meals. Don't try it on your own if you are pregnant or breastfeeding, under 18, have had an eating disorder, or use insulin, a sulfonylurea or an SGLT2 inhibitor.$$),

(5, 'stories', '🌅', 2, '2025-12-20', '{featured}',
$$大庆的六年，换来三十年的差别$$,
$$Six years in Daqing that still counted thirty years later$$,
$$439 位血糖偏高的普通人，用吃饭和走路改写了后来的三十年。$$,
$$439 people with raised glucose changed how they ate and moved. The effect lasted for decades.$$,
$$1986 年，黑龙江大庆的 33 家诊所找到了 577 位成年人。他们还没有得糖尿病，但糖耐量已经受损。其中 138 人是对照组，其余 439 人分别改善饮食、增加运动，或者两样都做，坚持六年。

## 他们做了什么

饮食上没有神秘配方：多吃蔬菜，少喝酒，少吃糖。超重的人每月只求减半公斤到一公斤。运动上，每天多加一份：慢走三十分钟、快走二十分钟或慢跑十分钟，任选一种。

## 三十年以后

研究者在三十年后再次统计。和对照组相比，改变生活方式的人：

- 平均晚了将近四年才得糖尿病
- 心脏病和中风等事件少了 26%
- 平均寿命长了约一年半

干预只有六年，好处却延续了几十年。

## 对你意味着什么

体检写着“糖耐量受损”或“糖尿病前期”，不等于糖尿病已经注定。大庆的参与者没有去健身房，也没有吃特别的食物。今天晚饭多一盘青菜，饭后走二十分钟，做的就是他们当年做的事。$$,
$$In 1986, 33 clinics in the Chinese city of Daqing found 577 adults whose bodies already struggled with sugar but who did not have diabetes yet. Of these, 138 carried on as before. The other 439 changed their diet, moved more, or did both, for six years.

## What they did

There was no secret recipe: more vegetables, less alcohol, less sugar. Those who were overweight aimed to lose one to two pounds (0.5 to 1 kg) a month. For exercise, they added one unit a day: thirty minutes of slow walking, twenty of brisk walking or ten of slow running.

## Thirty years on

Researchers counted again three decades later. Compared with the first group, the people who had changed their habits:

- developed diabetes almost four years later
- had 26% fewer heart attacks, strokes and similar events
- lived about a year and a half longer

The program lasted six years. Its benefit lasted for decades.

## What this means for you

"Impaired glucose tolerance" or "prediabetes" on a report does not mean that diabetes is inevitable. Nobody in Daqing joined a gym or bought special food. An extra plate of greens tonight and a twenty-minute walk afterwards is exactly what they did.$$),

(6, 'keto', '🥑', 2, '2025-12-18', '{}',
$$生酮饮食是什么，又不是什么$$,
$$What a ketogenic diet is, and what it is not$$,
$$碳水降到 50 克以下，身体改烧脂肪。先弄清原理，再看自己适不适合。$$,
$$Below 50 grams of carbs the body turns to fat. Learn how it works before you ask whether it suits you.$$,
$$平时，身体主要靠葡萄糖供能。把每天的碳水化合物压到 20 至 50 克，几天后肝脏会把脂肪变成酮体，给大脑和肌肉当燃料。这种状态叫营养性酮症。一碗米饭就有 50 克左右的碳水，所以生酮不是“少吃点主食”那么简单。

## 它能做到什么

不少人在头几个月体重下降较快，2 型糖尿病患者的血糖也常有改善。到了一年左右，多数研究里它和其他减重饮食的差别已经不大。真正决定结果的，是能不能长期吃下去。

## 它不是什么

它不是无限量吃肥肉，也不是不吃蔬菜。绿叶菜、菌菇、鱼、蛋、豆腐、坚果和橄榄油才是主角。它也不能代替药物。

## 这些人不要自行开始

- 1 型糖尿病患者，或正在使用列净类（SGLT2 抑制剂）、胰岛素、磺脲类药物的人
- 孕期和哺乳期
- 肾病、肝病、胰腺炎或脂肪代谢疾病患者
- 有进食障碍史的人

对他们来说，生酮可能引起低血糖或酮症酸中毒。其他人开始之前，也建议先查一次血脂和肾功能，三个月后复查。$$,
$$Your body normally runs on glucose. Bring carbohydrates down to 20 to 50 grams a day, and after a few days the liver turns fat into ketones, which feed the brain and the muscles. This state is called nutritional ketosis. One bowl of rice alone holds about 50 grams of carbohydrates, so keto is more than "a little less bread".

## What it can do

Many people lose weight quickly in the first months, and glucose often improves in type 2 diabetes. After about a year, most studies find little difference from other weight-loss diets. What matters most is whether you can keep eating this way.

## What it is not

It is not unlimited bacon, and it is not a life without vegetables. Leafy greens, mushrooms, fish, eggs, tofu, nuts and olive oil do the main work. Nor does it replace medicine.

## Don't start on your own if you

- have type 1 diabetes, or take an SGLT2 inhibitor, insulin or a sulfonylurea
- are pregnant or breastfeeding
- have a disease of the kidneys, liver or pancreas, or a disorder of fat metabolism
- have had an eating disorder

For these groups keto can lead to low blood sugar or ketoacidosis. For everybody else, a blood test for lipids and kidney function before the start and again after three months is a sensible habit.$$),

(7, 'glucose', '📈', 22, '2026-02-08', '{new,video}',
$$血糖曲线怎么看$$,
$$How to read a glucose curve$$,
$$看起点、看山峰、看回落。三个问题，读懂动态血糖仪上的一天。$$,
$$Start, peak, return: three questions that explain a day on a glucose monitor.$$,
$$动态血糖仪每隔几分钟记一个点，一天下来就是一条曲线。别被每个小波动吓到，按顺序看三件事就够了。

## 三个问题

1. **起点在哪里？** 没有糖尿病的人，空腹时大多在 3.9 到 5.6 mmol/L 之间。
2. **山峰有多高？** 饭后半小时到一小时左右会到顶，通常不超过 7.8。
3. **多久回落？** 两到三小时内应该接近起点。

糖尿病患者的目标不同：多数成年人希望一天里有 70% 以上的时间在 3.9 到 10.0 之间。你自己的目标以医生给的为准。

## 山峰太高怎么办

先看那一餐吃了什么。把一半精米换成杂粮，先吃菜后吃饭，饭后走十分钟，第二天吃同样的一餐再比一比。一次只改一样，才知道是什么起了作用。

## 别忘了它的脾气

传感器测的是皮下组织液，比血液慢五到十五分钟。睡觉压住传感器，也会出现假的低值。感觉和读数对不上时，用指尖血再测一次。这条曲线不能用来诊断糖尿病，诊断要靠医院的抽血检查。$$,
$$A continuous monitor stores a value every few minutes, and a day becomes a curve. Don't worry about every wiggle. Three questions, in this order, are enough.

## Three questions

1. **Where does it start?** Without diabetes, fasting values mostly lie between 3.9 and 5.6 mmol/L (70 to 100 mg/dL).
2. **How high is the peak?** It comes about half an hour to an hour after a meal and usually stays below 7.8 mmol/L (140 mg/dL).
3. **How soon does it return?** Within two to three hours it should be near the start again.

With diabetes the goal is different: for most adults, more than 70% of the day between 3.9 and 10.0 mmol/L (70 to 180 mg/dL). Your doctor's targets come first.

## If a peak is too high

Look at the meal before it. Swap half the white rice for whole grains, eat the vegetables first, or walk for ten minutes afterwards. Then have the same meal another day and compare. Change one thing at a time, so you know what helped.

## Know its quirks

The sensor measures the fluid under your skin, which runs five to fifteen minutes behind your blood. Lying on it can show a false low. If the number does not match how you feel, check with a fingerstick. And a curve cannot diagnose diabetes: that takes a lab test.$$),

(8, 'metabolic', '🔑', 2, '2025-12-12', '{}',
$$胰岛素抵抗：血糖正常，也可能已经开始$$,
$$Insulin resistance can begin while your glucose is still normal$$,
$$钥匙还在，锁却生锈了。了解早期信号，这时改变最划算。$$,
$$The key still turns, but the lock is getting rusty. Early signs, and why now is the best time to act.$$,
$$胰岛素像一把钥匙，打开细胞的门，让葡萄糖进去。锁生了锈，就要用更多钥匙才打得开，这就是胰岛素抵抗。胰腺会加班多分泌一些，血糖因此可能多年都正常，直到它渐渐跟不上。

## 可能的信号

- 腰围慢慢变大，四肢却没胖多少
- 甘油三酯偏高，同时高密度脂蛋白胆固醇偏低
- 脖子后面或腋下的皮肤发黑、变厚，像洗不干净
- 有多囊卵巢综合征、脂肪肝，或怀孕时得过妊娠糖尿病

有这些情况不等于一定有胰岛素抵抗，但值得请医生查一查空腹血糖和糖化血红蛋白。

## 什么最有用

**减一点体重。** 超重的人减掉 5% 到 7%，细胞就会明显更听胰岛素的话。

**让肌肉动起来。** 一次快走或力量训练后，肌肉吸收葡萄糖的能力可以提高一到两天。

**少喝糖。** 含糖饮料里的糖来得最快，也最容易变成肝脏里的脂肪。

**睡好。** 连续几晚睡得太少，健康人的胰岛素敏感性也会下降。

这四件事都不用等到血糖升高才开始。$$,
$$Insulin works like a key that opens your cells and lets glucose in. When the lock gets rusty, more keys are needed for the same door. That is insulin resistance. The pancreas works overtime to make up for it, so your glucose can stay normal for years, until one day it no longer keeps up.

## Possible signs

- your waist grows while your arms and legs hardly change
- triglycerides are high and HDL cholesterol is low
- the skin at the back of your neck or under your arms turns dark and velvety
- you have polycystic ovary syndrome or a fatty liver, or had diabetes while pregnant

None of these is proof. They are a good reason to ask your doctor for a fasting glucose and an HbA1c test.

## What helps most

**Lose a little weight.** If you are overweight, 5 to 7% less already makes your cells respond better.

**Use your muscles.** After a brisk walk or strength training they take up glucose more easily for a day or two.

**Drink less sugar.** The sugar in soft drinks arrives fastest and readily turns into fat in the liver.

**Sleep.** A few short nights lower insulin sensitivity even in healthy people.

You can start on all four long before your glucose rises.$$),

(9, 'nutrition', '🥚', 2, '2025-12-10', '{hot}',
$$蛋白质要吃够，也要分开吃$$,
$$Protein: enough of it, and spread over the day$$,
$$早餐一碗粥，晚餐一大块肉？把蛋白质分到三餐，身体更好用。$$,
$$A bowl of oatmeal in the morning, a steak at night? Three even portions work better.$$,
$$蛋白质用来修补肌肉、皮肤和免疫细胞。身体不能像存脂肪那样把它存起来，所以每天都要吃，最好每餐都有。

## 需要多少

健康成年人每公斤体重每天至少 0.8 克，60 公斤的人就是约 48 克。中国居民的推荐量是男性 65 克、女性 55 克。65 岁以上的人，每公斤 1.0 到 1.2 克更能留住肌肉。正在减重或做力量训练的人，也常常需要多一些。怀孕中晚期和哺乳期也需要更多。

## 食物里有多少

- 鸡胸肉（熟）100 克：约 30 克
- 鱼肉（熟）100 克：约 20 克
- 老豆腐 100 克：约 10 克
- 熟扁豆 100 克：约 9 克
- 牛奶 250 毫升：约 8 克
- 鸡蛋 1 个：约 6 克

## 三餐怎么分

每餐 20 到 30 克是个好目标。很多人的早餐最缺：只喝粥加咸菜，蛋白质不到 5 克。加一个鸡蛋和一杯牛奶或豆浆，就接近 20 克了。素食者把豆类、豆腐和全谷物搭配着吃，也完全够用。

**慢性肾病患者例外**：蛋白质吃多少要按肾功能来定，请听从医生或营养师的安排。$$,
$$Protein repairs muscle, skin and immune cells. Your body cannot store it the way it stores fat, so you need some every day, and preferably at every meal.

## How much you need

Healthy adults need at least 0.8 g per kilogram of body weight a day, or about 48 g at 60 kg. From the age of 65, 1.0 to 1.2 g per kilogram helps to keep muscle. People who are losing weight or doing strength training often need more as well, and so do those who are pregnant or breastfeeding.

## What food contains

- 100 g of cooked chicken breast: about 30 g
- 100 g of cooked fish: about 20 g
- 100 g of firm tofu: about 10 g
- 100 g of cooked lentils: about 9 g
- 250 ml of milk: about 8 g
- 1 egg: about 6 g

## Sharing it out

Aim for 20 to 30 g a meal. Breakfast is where most people fall short: toast with jam has about 5 g. Add an egg and a glass of milk or soy milk, and you are close to 20. If you don't eat meat, beans, tofu and whole grains together cover everything you need.

**The exception is chronic kidney disease.** There, the right amount depends on how well your kidneys work, so follow your doctor or dietitian.$$),

(10, 'glucose', '🩸', 2, '2025-12-06', '{}',
$$空腹、餐后、糖化：三个血糖数字各说什么$$,
$$Fasting, after meals, HbA1c: what each glucose number says$$,
$$正常、前期和糖尿病的界线，以及低血糖时先做什么。$$,
$$Where normal ends, where diabetes begins, and what to do first when glucose is low.$$,
$$化验单上常有三个和血糖有关的数字。它们反映的是不同时段的血糖，所以要放在一起看。

## 三个数字

**空腹血糖**是至少八小时没吃东西时的值。低于 5.6 mmol/L 为正常，7.0 及以上提示糖尿病。中间的一段叫糖尿病前期，国内标准从 6.1 算起。

**餐后两小时血糖**在喝下 75 克葡萄糖后测。低于 7.8 为正常，7.8 到 11.0 是糖耐量受损，11.1 及以上提示糖尿病。

**糖化血红蛋白**反映最近两三个月的平均水平。低于 5.7% 为正常，6.5% 及以上提示糖尿病。贫血、近期输血或怀孕会让它不准。

没有明显症状时，一次超标还不能下结论，医生会换一天复查。

**怀孕时界线更低**：空腹达到 5.1，或喝糖水两小时后达到 8.5，就可能是妊娠糖尿病。

## 血糖太低怎么办

糖尿病患者低于 3.9 就算低血糖，常见感觉是发抖、出汗、心慌、突然很饿。

1. 马上吃 15 克容易吸收的糖，例如半杯果汁或三四块方糖。
2. 等 15 分钟再测，仍低于 3.9 就重复一次。
3. 恢复后吃点主食，免得再次下降。

服用阿卡波糖或米格列醇的人要吃纯葡萄糖，方糖和果汁这时起效很慢。

人已经不清醒时不要喂食，立即拨打急救电话。$$,
$$A lab report often holds three glucose numbers. Each covers a different stretch of time, so read them together.

## The three numbers

**Fasting glucose** is measured after at least eight hours without food. Below 5.6 mmol/L (100 mg/dL) is normal, 7.0 (126) or more points to diabetes. What lies between is called prediabetes.

**Two-hour glucose** is measured after a drink with 75 g of glucose. Below 7.8 mmol/L (140 mg/dL) is normal, 7.8 to 11.0 means impaired glucose tolerance, and 11.1 (200) or more points to diabetes.

**HbA1c** shows the average of the last two to three months. Below 5.7% is normal, 6.5% or more points to diabetes. Anemia, a recent transfusion or pregnancy can distort it.

Without clear symptoms, one high value proves nothing yet. Your doctor will repeat the test on another day.

**In pregnancy the limits are lower**: 5.1 mmol/L (92 mg/dL) fasting, or 8.5 (153) two hours after the drink, can mean gestational diabetes.

## When glucose is too low

For people with diabetes, anything below 3.9 mmol/L (70 mg/dL) counts as low. Typical signs are shaking, sweating, a pounding heart and sudden hunger.

1. Take 15 g of fast sugar at once: half a glass of juice or three to four sugar cubes.
2. Wait 15 minutes and measure again. Repeat if it is still below 3.9.
3. Then eat some bread or rice, so that it does not drop again.

If you take acarbose or miglitol, use pure glucose: table sugar and juice work poorly then.

Never give food or drink to someone who is not fully awake. Call an ambulance.$$),

(11, 'fasting', '🛑', 2, '2025-12-03', '{}',
$$哪些人不适合断食$$,
$$Who should not fast$$,
$$轻断食不是人人都能试。开始前，用一分钟对照这张清单。$$,
$$Intermittent fasting is not for everybody. Take a minute with this list before you begin.$$,
$$对健康的成年人来说，少吃一顿通常没有问题。但有些情况下，长时间不进食会带来真正的危险。

## 请不要断食

- **怀孕、备孕或正在哺乳**：你和宝宝都需要稳定的营养。
- **18 岁以下**：身体还在长。
- **有或曾有进食障碍**：严格的时间规则可能让旧问题回来。
- **体重过轻**，或最近不明原因地变瘦。
- **1 型糖尿病患者**。

## 先和医生商量

- **使用胰岛素或磺脲类降糖药**：饭不吃，药照用，很容易低血糖。
- **服用列净类药物**：断食会增加酮症酸中毒的风险。
- **服用降压药或利尿剂**：可能头晕、脱水。
- **有肾病、痛风、胆结石或心律失常**。
- **必须随餐服药的人**。

## 开始以后也要留意

发抖、出冷汗、心慌，多半是低血糖：马上喝半杯果汁或吃几块方糖，当天不再断食。服用阿卡波糖或米格列醇的人要吃纯葡萄糖。胸闷、说话含糊、意识模糊或晕倒是急症：请身边的人立即拨打急救电话，人不清醒时不要喂食。

如果你发现自己整天想着食物，或者用断食来“惩罚”前一天吃多了，这也是停下来的信号。

不适合断食，不等于没有办法。晚饭早一点、夜宵少一点、三餐定时，同样对代谢有好处。$$,
$$For a healthy adult, skipping a meal is usually harmless. In some situations, though, many hours without food are a real danger.

## Please don't fast if

- **you are pregnant, trying to conceive or breastfeeding**: you and your baby need a steady supply
- **you are under 18**: your body is still growing
- **you have or have had an eating disorder**: strict hours can bring it back
- **you are underweight**, or have lost weight without knowing why
- **you have type 1 diabetes**

## Talk to your doctor first if

- **you use insulin or a sulfonylurea**: the dose without the meal quickly leads to low blood sugar
- **you take an SGLT2 inhibitor**: fasting raises the risk of ketoacidosis
- **you take blood-pressure medicine or diuretics**: you may get dizzy or dehydrated
- **you have kidney disease, gout, gallstones or an irregular heartbeat**
- **you take medicine that must be taken with food**

## Keep watching

Shaking, cold sweat and a racing heart usually mean low blood sugar: have half a glass of juice or a few sugar cubes at once, and stop fasting for the day. If you take acarbose or miglitol, it has to be pure glucose. Chest pressure, slurred speech, confusion or fainting are an emergency: call an ambulance, and never give food or drink to someone who is not fully awake.

If you think about food all day, or fast to make up for what you ate yesterday, it is time to stop.

Not fasting does not mean doing nothing. An earlier dinner, fewer late snacks and regular meals are good for your metabolism too.$$),

(12, 'stories', '🔄', 2, '2025-11-30', '{translated}',
$$2 型糖尿病：严格节食几个月，一年后近一半的人进入缓解$$,
$$Type 2 diabetes: a few strict months, and a year later almost half in remission$$,
$$英国的 DiRECT 研究证明，早期 2 型糖尿病可以缓解。也要看清它的条件。$$,
$$The DiRECT trial showed that early type 2 diabetes can go into remission. Its conditions matter.$$,
$$2 型糖尿病能不能“退回去”？2017 年底，英国 DiRECT 研究给出了一个让很多人意外的答案。

## 他们做了什么

306 位确诊不到六年、没有使用胰岛素的成年人参加了研究。一半人接受常规治疗。另一半人用三到五个月的营养代餐代替三餐，每天约 850 千卡，然后逐步恢复普通食物，并且每个月都有人指导。降糖药从第一天起就停了，全程由诊所监测。

## 结果

一年后，代餐组有 46% 的人不吃药、糖化血红蛋白也低于 6.5%，常规组只有 4%。减得越多，机会越大：减掉 15 公斤以上的人，十个里有八九个达到缓解。两年后，这个比例是 36%；五年后，在仍接受随访的人里是 13%。后来有些人体重回升，糖尿病也回来了。

## 对你意味着什么

缓解不是治愈，仍然要每年复查。这种低热量饮食也不能自己在家照做：停药和代餐都需要医生看着，用胰岛素的人尤其如此。但它说明了一件事：确诊后的头几年，认真减重的回报最大。想试的话，把这项研究带去和医生聊聊。$$,
$$Can type 2 diabetes be turned back? At the end of 2017 the British DiRECT trial gave an answer that surprised many people.

## What they did

The 306 adults who took part had been diagnosed less than six years before and did not use insulin. Half received the usual care. The other half replaced all their meals with shakes and soups for three to five months, about 850 kcal a day, then returned to normal food step by step, with support every month. Their diabetes medicine was stopped on the first day, and the clinic watched them throughout.

## The result

After a year, 46% of the diet group had an HbA1c below 6.5% without any medicine, against 4% with usual care. The more weight people lost, the better their chances: of those who lost 15 kg or more, almost nine in ten were in remission. After two years it was 36%, and after five years 13% of those who were still followed. Some regained weight later, and their diabetes came back.

## What this means for you

Remission is not a cure, so the yearly check-ups go on. Nor is this a diet to copy at home: stopping medicine and living on shakes need a doctor's eye, above all if you use insulin. But it shows that losing weight pays off most in the first years after the diagnosis. If you would like to try, take this study along to your next appointment.$$),

(13, 'metabolic', '😴', 2, '2026-02-05', '{new}',
$$睡得少，为什么第二天更想吃$$,
$$Why a short night makes you hungry$$,
$$少睡几小时，第二天可能多吃一顿点心。先补觉，再谈意志力。$$,
$$A few hours less sleep can add a snack's worth of calories. Rest first, willpower later.$$,
$$熬夜后的下午特别想吃甜的？这不是你意志薄弱。睡眠不足时，人会更饿，大脑对蛋糕和薯片的反应也更强。原因是不是激素，研究还没有一致的答案。

## 研究里的数字

把多项实验放在一起看，人们在睡得太少之后，平均每天多吃约 250 千卡，相当于一份甜点。反过来也成立：80 位平时睡不到六个半小时的超重成年人，学会多睡一小时左右，两周里每天少吃了大约 270 千卡，而且没有人要求他们节食。

睡得少还会让胰岛素的作用打折扣，同样一碗饭，血糖升得更高。

## 今晚就能试的几件事

- 固定起床时间，周末也不要差太多。
- 下午两点以后不喝咖啡和浓茶。
- 晚饭在睡前三小时左右吃完，酒也会让后半夜睡不踏实。
- 睡前把手机放在够不着的地方，灯光调暗。

成年人每晚至少需要七小时。如果你睡够了仍然很困，或者家人说你打鼾、有时像停了呼吸，请去查一查睡眠呼吸暂停，它很常见，也治得好。$$,
$$Do you crave sweets the afternoon after a late night? That is not a lack of willpower. When you sleep too little, you are hungrier, and your brain reacts more strongly to cake and chips. Studies disagree on whether hormones are behind it.

## What the studies measured

Taken together, experiments show that people eat about 250 kcal more a day after too little sleep. That is a dessert. It works the other way round too: 80 overweight adults who usually slept less than six and a half hours learned to sleep about an hour longer. Over two weeks they ate roughly 270 kcal a day less, and nobody had asked them to diet.

Short nights also weaken insulin, so the same bowl of rice raises your glucose more.

## Worth trying tonight

- Get up at the same time every day, weekends included.
- No coffee or strong tea after 2 pm.
- Finish dinner about three hours before bed, and remember that alcohol disturbs the second half of the night.
- Dim the lights and leave your phone out of reach.

Adults need at least seven hours. If you sleep enough and are still tired, or if someone tells you that you snore and seem to stop breathing, ask for a sleep apnea test. It is common, and it can be treated.$$),

(14, 'glucose', '🚶', 2, '2025-11-26', '{hot}',
$$饭后走十分钟$$,
$$Ten minutes on your feet after a meal$$,
$$不用换运动服，绕小区一圈，就能让餐后血糖低一截。$$,
$$No gym clothes needed. One lap around the block takes the edge off your glucose.$$,
$$吃完饭后的一个小时，是血糖升得最快的时候。这时肌肉一动，就会直接从血液里取走葡萄糖，几乎不需要胰岛素帮忙。

## 十分钟够吗

新西兰的一项研究让 2 型糖尿病患者试了两种走法：每天任选时间走 30 分钟，或者三餐后各走 10 分钟。总量一样，饭后走的那段日子，餐后血糖平均低了 12%，晚饭后差得最多，因为晚饭通常主食最多，吃完又最容易坐着不动。

时间再短也有用。另一些研究发现，每坐半小时就起来慢走两到五分钟，血糖也比一直坐着平稳。

## 怎样安排

- 吃完后半小时内出门，走到微微发热、还能聊天的速度。
- 下雨天就在家洗碗、收拾屋子或原地踏步。
- 午饭后绕远一点回办公室。

## 几点提醒

用胰岛素或磺脲类药物的人，随身带几块糖，头几次走完测一下血糖。同时服用阿卡波糖或米格列醇的人，要带纯葡萄糖。走路时小腿疼得必须停下来，或者胸闷、胸痛要休息后才缓解，请尽快就医。休息几分钟胸痛仍不缓解，立即拨打急救电话。吃得很饱时不要快跑，散步就好。$$,
$$In the hour after a meal your glucose climbs fastest. Muscles that move at that moment take sugar straight out of the blood, almost without help from insulin.

## Are ten minutes enough?

In a study from New Zealand, people with type 2 diabetes tried two ways of walking: 30 minutes a day at any time, or 10 minutes after each main meal. The total was the same, yet glucose after meals was 12% lower on average when they walked after eating. Dinner made the biggest difference. It tends to hold the most starch, and afterwards most of us sit down.

Less works too. Other studies found steadier glucose when people got up every half hour for two to five minutes of slow walking.

## How to fit it in

- Set off within half an hour of finishing, fast enough to feel warm, slow enough to chat.
- On a rainy day, do the dishes, tidy up the apartment or march in place.
- Take the long way back from lunch.

## Keep in mind

If you use insulin or a sulfonylurea, carry some sugar and measure after the first few walks. If you also take acarbose or miglitol, carry pure glucose. If your calves hurt until you stop, or chest pressure comes with walking and goes away with rest, see a doctor soon. Chest pain that lasts more than a few minutes at rest is an emergency: call an ambulance. And after a very large meal, stroll. Don't run.$$),

(15, 'keto', '🥣', 2, '2025-11-22', '{}',
$$生酮第一周为什么头疼没劲$$,
$$The first week of keto: why you feel drained$$,
$$多半是水和盐流失得太快。怎么缓解，哪些情况不能自己补。$$,
$$Mostly you are losing water and salt. What helps, and when not to treat it yourself.$$,
$$开始生酮两三天后，不少人头疼、乏力、注意力不集中，腿还会抽筋。大家叫它“生酮流感”，其实和病毒没有关系。

## 发生了什么

身体先用掉储存的糖原。每克糖原带着大约三克水，所以头几天掉的几斤主要是水。胰岛素下降后，肾脏也会排出更多钠。水和盐一起少了，人自然没精神。

## 怎样舒服一点

- 多喝水，每天 1.5 到 2 升，口渴就再加一点。
- 喝一碗清汤，或者做菜时正常放盐，不必刻意少盐。
- 多吃含钾和镁的食物：菠菜、菌菇、牛油果、坚果。
- 头一周只做轻松的活动，早点睡。

多数人几天到两周就会好转。太难受时，把碳水加回到每天 80 到 100 克，慢慢降，也是好办法。

## 不要自己加盐补钾的人

有高血压、心力衰竭或肾病，或者正在服用降压药、利尿剂，请先问医生。这时钾片可能让心跳出问题。

**立刻就医**：恶心呕吐、肚子疼、呼吸又深又快、神志不清。这可能是酮症酸中毒，糖尿病患者和服用列净类药物的人要格外警惕，血糖不高时也可能发生。$$,
$$Two or three days into keto, many people get headaches, feel weak and foggy, or wake up with cramps. It is called "keto flu", though no virus is involved.

## What is going on

The body first uses up its stored carbohydrate. Every gram of it holds about three grams of water, so the first few pounds you lose are mostly water. As insulin falls, the kidneys also let go of more sodium. Less water and less salt leave you tired.

## What helps

- Drink 1.5 to 2 liters a day, and more when you are thirsty.
- Have a cup of broth, or salt your food normally instead of avoiding salt.
- Eat food with potassium and magnesium: spinach, mushrooms, avocado, nuts.
- Keep exercise light in the first week and go to bed early.

Most people feel better within a few days to two weeks. If it is too unpleasant, go back up to 80 to 100 g of carbohydrates a day and come down slowly.

## When not to add salt or potassium yourself

Ask your doctor first if you have high blood pressure, heart failure or kidney disease, or take blood-pressure medicine or diuretics. Potassium pills can then disturb your heartbeat.

**Get help at once** if you are vomiting, have stomach pain, breathe deeply and fast or feel confused. This can be ketoacidosis. People with diabetes and anyone on an SGLT2 inhibitor need to be especially alert: it can happen even when glucose is not high.$$),

(16, 'nutrition', '🧂', 2, '2025-11-18', '{}',
$$看不见的盐在哪里$$,
$$Where the salt hides$$,
$$每天 5 克盐的上限，一勺酱油就用掉三成。$$,
$$The limit is 5 grams a day. One spoonful of soy sauce uses up a third of it.$$,
$$世界卫生组织和中国膳食指南都建议：成年人每天的盐不超过 5 克，也就是大约 2000 毫克钠。中国人平均吃到的几乎是它的两倍。盐吃多了，血压会升高，中风的风险也跟着上升。

## 盐藏在哪里

- 酱油 10 毫升：约 1.6 克盐
- 方便面一包连汤：约 5 克盐，一天的量用完了
- 榨菜 50 克：约 2.5 克盐
- 小火腿肠一根：约 1 克盐
- 挂面、面包、话梅也常常比想象中咸

看包装时找“钠”这一行：400 毫克钠约等于 1 克盐。

## 不难做到的几步

1. 出锅前再放盐，舌头先尝到，用量就少。
2. 用醋、柠檬、葱姜蒜、花椒和菌菇提味。
3. 面汤和菜汤留在碗里。
4. 两三周后口味会变淡，那时原来的菜反而嫌咸。

## 低钠盐适合谁

低钠盐用一部分钾代替钠。中国农村一项两万多人的研究里，高风险人群改用它以后，中风少了 14%。但**肾功能不全的人，以及服用保钾利尿剂或某些降压药的人不能自行使用**，因为血钾可能升得过高，请先问医生。孕妇和儿童也不适合。$$,
$$The World Health Organization advises adults to stay below 5 g of salt a day, which is about 2,000 mg of sodium. Most people eat about twice as much. Too much salt raises blood pressure, and with it the risk of a stroke.

## Where it hides

- 10 ml of soy sauce: about 1.6 g of salt
- 1 pack of instant noodles with the broth: about 5 g, the whole day's share
- 50 g of pickled vegetables: about 2.5 g
- 1 small sausage: about 1 g
- bread, cheese and sauces often hold more than you would think

On a label, look for sodium: 400 mg of sodium equals about 1 g of salt.

## Easy steps

1. Salt at the end of cooking. Your tongue meets it first, so you need less.
2. Add flavor with vinegar, lemon, garlic, ginger, herbs and mushrooms.
3. Leave the broth in the bowl.
4. Give it two to three weeks. Your taste adapts, and the old recipe will seem too salty.

## Who can use low-sodium salt

It replaces part of the sodium with potassium. In a study of more than 20,000 people at high risk in rural China, those who switched had 14% fewer strokes. But **don't use it on your own if your kidneys are weak or you take potassium-sparing diuretics or certain blood-pressure medicines**, because potassium can rise too high. Ask your doctor first. Nor is it meant for pregnant women and children.$$),

(17, 'nutrition', '🎋', 2, '2025-11-15', '{}',
$$粽子怎么吃，血糖更稳$$,
null,
$$糯米升糖快，但不必忌口。挑小的、热着吃、配上菜。$$,
null,
$$一个 150 克的肉粽，差不多等于一碗半米饭，再加一勺油。糯米的淀粉又特别容易消化，所以吃完粽子，血糖常常升得又快又高。不过节还是要过的，换个吃法就好。

## 选哪一个

- **选小的**：50 到 80 克的迷你粽，一次一个，解馋也不过量。
- **选杂粮和豆子的**：掺了红豆、绿豆或燕麦的，比纯糯米的慢一些。
- **少选蜜枣和豆沙的**：馅里多半加了糖，更不用再蘸白糖。
- **肥肉粽偶尔吃**：一个的脂肪可能就有 15 克以上。

## 怎么搭配

把粽子当主食，不当点心。吃了粽子，这一顿就不再吃饭和面。先吃一盘凉拌黄瓜或炒青菜，再来一个鸡蛋或一份鱼虾，最后吃粽子，细嚼慢咽。饭后出去走十几分钟。

## 这些人少吃一点

糯米冷了以后又硬又黏，胃不好的人容易胀，最好热透了趁热吃。老人和小孩要切成小块，防止噎住。糖尿病患者可以吃半个小粽子，两小时后测一次血糖，看看自己的反应。痛风发作期间避开肉粽，肾病患者避开咸蛋黄粽。$$,
null),

(18, 'fasting', '☕', 2, '2025-11-10', '{}',
$$断食时可以喝什么$$,
$$What you can drink while fasting$$,
$$水、清茶、黑咖啡都可以。一杯拿铁，就算吃了一顿。$$,
$$Water, plain tea and black coffee are fine. A latte is a small meal.$$,
$$限时进食最常见的问题不是饿，而是渴和馋。喝对了，后面几个小时会轻松很多。

## 放心喝

- **白水和气泡水**：全天一共 1.5 到 1.7 升，天热或运动时再多一些。
- **茶**：绿茶、红茶、花草茶都行，不加糖和奶。
- **黑咖啡**：每天不超过三四杯。空腹喝了心慌或反酸的人，换成淡茶。

## 留到吃饭的时候

- 拿铁、奶茶、豆浆、牛奶：一杯就有 100 到 300 千卡。
- 果汁，包括鲜榨的：糖和汽水差不多。
- 肉汤：热量不高，但里面有蛋白质和油，严格说已经算进食。

## 说不准的

**无糖饮料**没有热量，一般不会让血糖明显升高。有些人喝了更想吃甜的，如果你也这样，就别喝。

**酒**不要在空腹时喝。它被吸收得很快，还会妨碍肝脏释放葡萄糖，可能引起低血糖。

## 觉得不对劲时

轻微的饿往往一阵就过去，先喝一杯温水。发抖、出冷汗或头晕就不同了：不要硬撑，马上吃点东西。规则是为你服务的，不是反过来。$$,
$$The hard part of a fasting window is rarely hunger. It is thirst, and the wish for something tasty. The right drink makes the hours easier.

## Drink freely

- **Water, still or sparkling**: 1.5 to 1.7 liters over the day, more in the heat or when you exercise.
- **Tea**: green, black or herbal, without sugar or milk.
- **Black coffee**: up to three or four cups a day. If it makes your heart race or your stomach burn, choose a light tea.

## Keep for mealtimes

- Latte, milk tea, soy milk and milk: one cup holds 100 to 300 kcal.
- Juice, freshly pressed or not: about as much sugar as a soft drink.
- Broth: few calories, but its protein and fat strictly count as food.

## The gray area

**Diet drinks** have no calories and usually leave your glucose alone. Some people crave sweets afterwards. If you are one of them, skip them.

**Alcohol** does not belong on an empty stomach. It is absorbed fast and keeps the liver from releasing glucose, which can lead to low blood sugar.

## If something feels wrong

Mild hunger comes in waves. Have a glass of warm water and see whether it passes. Shaking, cold sweat or dizziness are different: don't push through, eat something now. The rules are there for you, not the other way round.$$),

(19, 'metabolic', '💪', 2, '2025-11-05', '{}',
$$肌肉是身体最大的“糖仓库”$$,
$$Your muscles are your largest sugar store$$,
$$每周两次，每次二十分钟，在家就能练。$$,
$$Twice a week, twenty minutes, no gym.$$,
$$吃完饭，胰岛素把葡萄糖送去哪里？肌肉接收得最多。肌肉越多、越常用，仓库就越大，血糖也越容易稳住。可是从三四十岁起，不练的人每十年会少掉百分之几的肌肉，六十岁以后更快。

好消息是，任何年纪开始练都有效，八九十岁的人也能变得更有力气。

## 在家的五个动作

1. **坐下再站起**：用一把结实的椅子，不用手撑。
2. **推墙俯卧撑**：手掌推墙，身体成一条直线。
3. **弹力带划船**：双手往后拉，肩胛骨夹紧。
4. **臀桥**：仰卧屈膝，把臀部抬高。
5. **提踵**：扶着椅背，慢慢踮起脚尖。

每个动作 8 到 12 次，做两三组。最后两次觉得吃力，重量就对了。太轻松时，放慢速度或加一点阻力。

## 安排和饮食

世界卫生组织建议每周至少两天练大肌群，中间隔一天休息。练完那一餐吃 20 到 30 克蛋白质，肌肉才有材料修补。

用力时呼气，不要憋气。有没控制住的高血压、近期做过手术，或关节正在疼的人，先请医生或康复师看看哪些动作适合你。$$,
$$Where does the sugar go after a meal? Your muscles take the largest share. The more muscle you have and the more you use it, the larger the store and the steadier your glucose. But from your thirties or forties on, muscle that is not trained shrinks by a few percent every ten years, and faster after sixty.

The good news is that training works at every age. Even people in their eighties get stronger.

## Five moves for home

1. **Sit and stand**: use a sturdy chair and keep your hands free.
2. **Wall push-ups**: hands on the wall, body in one line.
3. **Band rows**: pull back with both hands and squeeze your shoulder blades.
4. **Glute bridge**: lie on your back, knees bent, and lift your hips.
5. **Heel raises**: hold the chair and rise slowly onto your toes.

Do each 8 to 12 times, in two or three rounds. If the last two feel hard, the load is right. If it gets too easy, slow down or add resistance.

## Rest and food

The World Health Organization advises training the large muscles on at least two days a week. Leave a day between them, and have 20 to 30 g of protein at the next meal, so the muscles have something to build with.

Breathe out when you push, and never hold your breath. If your blood pressure is not under control, you had surgery recently or a joint hurts, ask a doctor or physiotherapist which moves suit you.$$),

(20, 'keto', '🫒', 2, '2025-10-26', '{}',
$$生酮饮食，脂肪也要挑着吃$$,
$$On keto, the kind of fat matters$$,
$$同样是低碳水，橄榄油和肥肉给血管的答案完全不同。$$,
$$Just as low in carbs, but olive oil and bacon are not the same to your arteries.$$,
$$生酮饮食里，每天六七成的热量来自脂肪。吃哪种脂肪，比平时更重要。

## 为什么要在意

有些人开始生酮后，低密度脂蛋白胆固醇，也就是俗称的“坏胆固醇”，会明显上升，个别人升得很高。它长期偏高，会增加心梗和中风的风险，体重下降并不能抵消。多吃不饱和脂肪，少吃饱和脂肪，通常能让它降下来。

## 多选这些

- 橄榄油、菜籽油、茶籽油
- 牛油果、橄榄、核桃、杏仁
- 三文鱼、沙丁鱼、鲭鱼，每周两次
- 鸡蛋和豆腐

## 少选这些

- 黄油、猪油、椰子油：偶尔调味可以，不要当主角
- 培根、香肠、腊肉：盐和饱和脂肪都高，加工肉吃多了还会增加肠癌风险
- 反复煎炸过的油

## 用化验结果说话

开始前查一次血脂，三个月后再查。如果低密度脂蛋白胆固醇明显升高，可以先把饱和脂肪换成不饱和脂肪，或把碳水加回到每天 50 到 100 克，六到八周后复查。家族性高胆固醇血症患者，以及已经有冠心病或中风病史的人，请先和医生商量，再决定要不要生酮。$$,
$$On a ketogenic diet, two thirds of your calories or more come from fat. Which fat you choose therefore matters more than usual.

## Why it matters

In some people LDL cholesterol, the "bad" kind, rises clearly on keto, and in a few it rises a lot. If it stays high for years, heart attacks and strokes become more likely, and a lower weight does not cancel that out. More unsaturated and less saturated fat usually brings it down.

## Choose more often

- olive oil, canola oil
- avocados, olives, walnuts, almonds
- salmon, sardines or mackerel, twice a week
- eggs and tofu

## Choose less often

- butter, lard and coconut oil: fine for flavor, not as the main fat
- bacon, sausages and cured meat: a lot of salt and saturated fat, and regular processed meat raises the risk of colorectal cancer
- oil that has been used for frying again and again

## Let the lab decide

Have your lipids checked before you start and again after three months. If your LDL has risen clearly, swap saturated for unsaturated fat, or go back up to 50 to 100 g of carbohydrates a day, and test again after six to eight weeks. If you have familial hypercholesterolemia, heart disease or a past stroke, talk to your doctor before you decide on keto at all.$$),

(21, 'glucose', '🍘', 2, '2025-10-20', '{}',
$$米饼升糖指数高，为什么还能吃一片$$,
$$Rice cakes have a high GI. Why is one still fine?$$,
$$升糖指数只说快慢，不说多少。加上“负荷”，才看得全。$$,
$$The glycemic index tells how fast, not how much. The glycemic load completes the picture.$$,
$$升糖指数（GI）告诉你，食物里的碳水化合物让血糖升得有多快。葡萄糖定为 100，55 以下算低，56 到 69 算中，70 以上算高。可是它没有说你吃了多少碳水。

## 加一个数字：升糖负荷

升糖负荷（GL）= GI × 这一份的碳水克数 ÷ 100。10 以下算低，20 以上算高。

- **膨化米饼 1 片（9 克）**：GI 约 82，碳水约 7 克，负荷约 6，不高。
- **白米饭 150 克**：GI 约 73，碳水约 42 克，负荷约 31，很高。

两样食物的 GI 都高，对血糖的影响却差了大约五倍。当然，一整包米饼下肚，就是另一回事了。

## 同一种食物也会变

- 煮得越软烂，升得越快：白粥比干饭快。
- 越熟的香蕉越快。
- 和蛋白质、蔬菜一起吃，整餐就慢下来。

## 不要只看 GI

薯片的 GI 比煮土豆低，因为油让消化变慢，但它并不更健康。先看食物本身：豆类、全谷物、蔬菜和整个的水果，多数 GI 也低。GI 用来在相似的食物之间做选择最合适，比如用燕麦片代替甜麦圈，用杂粮饭代替白米饭。$$,
$$The glycemic index (GI) tells how fast the carbohydrates in a food raise your glucose. Pure glucose is 100. Up to 55 is low, 56 to 69 is medium, 70 and more is high. What it does not tell you is how many carbohydrates are on your plate.

## Add one number: the glycemic load

Glycemic load (GL) = GI × grams of carbohydrate in your portion ÷ 100. Up to 10 is low, 20 and more is high.

- **1 puffed rice cake (9 g)**: GI about 82, carbohydrates about 7 g, load about 6. Low.
- **150 g of cooked white rice**: GI about 73, carbohydrates about 42 g, load about 31. High.

Both have a high GI, yet the rice has about five times the effect on your glucose. A whole pack of rice cakes is another story, of course.

## The same food can change

- The softer it is cooked, the faster it acts: rice porridge is faster than rice.
- The riper the banana, the faster.
- With protein and vegetables, the whole meal slows down.

## Don't look at GI alone

Potato chips have a lower GI than boiled potatoes, because fat slows digestion. That does not make them healthier. Look at the food first: beans, whole grains, vegetables and whole fruit are mostly low anyway. GI is best for choosing between similar foods, such as oats instead of sweet cereal.$$),

(22, 'stories', '🏃', 2, '2025-10-14', '{}',
$$减重 7%，走路 150 分钟，糖尿病少了一半多$$,
$$7% less weight, 150 minutes of walking, 58% less diabetes$$,
$$三千多位糖尿病前期患者证明：不完美的改变也算数。$$,
$$Over 3,000 people with prediabetes showed that imperfect change counts.$$,
$$美国的“糖尿病预防计划”研究有 3234 人参加，他们都超重，血糖也已经偏高。研究把他们分成三组：一组改变生活方式，一组服用二甲双胍，一组吃安慰剂。

## 目标很普通

生活方式组只有两个目标：减掉体重的 7%，每周做 150 分钟像快走这样的运动。70 公斤的人，就是减 5 公斤左右。前半年，每人有 16 次一对一的辅导，学习记录饮食、认出高脂肪的食物，以及计划怎样应付聚餐。

## 结果

平均不到三年，生活方式组得糖尿病的人比安慰剂组少了 58%，二甲双胍组少了 31%。60 岁以上的人获益最大，少了 71%。

## 最有意思的地方

辅导阶段结束时，只有一半人真的减到了 7%，后来不少人又胖回来一些。可是整个组的风险仍然大幅下降。减一点，动一点，都有用。

## 今天怎么开始

1. 把体重的 7% 算出来，写在看得见的地方。
2. 把 150 分钟分成五个 30 分钟，放进日历。
3. 每天记录吃了什么。有这个习惯的人，往往减得更多。$$,
$$The Diabetes Prevention Program, a large American study, followed 3,234 people who were overweight and whose glucose was already raised. One group changed their habits, one took metformin, and one took a placebo.

## The goals were ordinary

The first group had just two: lose 7% of your weight, and move for 150 minutes a week, for example by brisk walking. At 80 kg that means losing less than 6 kg. In the first half year everybody had 16 personal sessions on keeping a food diary, spotting fat in food and getting through parties.

## The result

After just under three years on average, 58% fewer people in this group had developed diabetes than with the placebo. With metformin it was 31% fewer. People over 60 gained most: 71%.

## The most interesting part

When the sessions ended, only half had actually lost the 7%, and many later regained some weight. The risk of the whole group still fell sharply. A little less weight and a little more movement both count.

## How to begin today

1. Work out 7% of your weight and write it where you will see it.
2. Split the 150 minutes into five walks of 30 and put them in your calendar.
3. Write down what you eat. People who keep a diary tend to lose more.$$),

(23, 'fasting', '📅', null, '2025-10-10', '{}',
$$5:2 轻断食：两个低热量日怎么安排$$,
$$The 5:2 plan: how to arrange the two light days$$,
$$一周五天正常吃，两天少吃。菜单和注意事项正在整理。$$,
$$Five normal days and two light ones. Menus and precautions are on their way.$$,
null,
null),

(24, 'stories', '🫀', 2, '2025-10-04', '{}',
$$没减盐，没减重，八周后血压也降了$$,
$$Eight weeks of different food, and lower blood pressure$$,
$$DASH 饮食的第一批参与者，只换了菜单，没有减重。$$,
$$The first people on the DASH diet changed their menu and nothing else.$$,
$$二十世纪九十年代，美国的研究者想知道：不减重、不额外减盐、不吃药，只换食物，血压会不会下降？他们为 459 位成年人准备了每天的全部饭菜。

## 他们吃了什么

一组吃普通的美国饮食，一组多加蔬菜水果，第三组吃的就是后来出名的 DASH 饮食：大量蔬菜水果，低脂奶制品，全谷物、鱼、鸡肉和坚果，少吃红肉、甜食和含糖饮料。三组的盐一样多，体重也保持不变。

## 结果

八周后，DASH 组的收缩压比普通饮食组平均低 5.5 mmHg。原本就有高血压的人低了 11.4，和一种降压药的效果相近。大部分变化在头两周就出现了。后来的研究发现，同时少吃盐，降得更多。

## 搬到自家餐桌上

- 每餐半盘蔬菜，每天两三份水果
- 每天一杯低脂奶或无糖酸奶
- 一半主食换成粗粮
- 零食换成一小把无盐坚果

血压高的人可以从这里开始，但**不要自己停药**。在家每天量血压，把记录带给医生看。肾病患者先问医生，因为这种饮食含钾较多。$$,
$$In the 1990s, American researchers asked a simple question: can food alone lower blood pressure, without losing weight, cutting back on salt or taking medicine? For 459 adults they prepared every meal of the day.

## What was on the plate

One group ate a typical American diet. The second had more fruit and vegetables. The third ate what later became famous as the DASH diet: plenty of vegetables and fruit, low-fat dairy, whole grains, fish, chicken and nuts, with little red meat, sweets or sugary drinks. All three had the same amount of salt and kept their weight.

## The result

After eight weeks, systolic pressure in the DASH group was 5.5 mmHg lower on average than with the typical diet. In people who had high blood pressure to begin with, it was 11.4 mmHg lower, about what one blood-pressure medicine achieves. Most of the change came within two weeks. A later study found that less salt lowers it further.

## At your own table

- half a plate of vegetables at each meal, two to three pieces of fruit a day
- a glass of low-fat milk or a plain yogurt every day
- whole grains for half of your bread, rice or pasta
- a handful of unsalted nuts as a snack

If your blood pressure is high, this is a good place to start, but **don't stop your medicine on your own**. Measure at home and show your doctor the record. With kidney disease, ask first: this diet is rich in potassium.$$),

(25, 'nutrition', '🧧', 2, '2025-09-28', '{hidden}',
$$年夜饭吃得香，也吃得舒服$$,
$$A New Year's dinner that feels good the next day$$,
$$不用算热量。先后有序、酒少一点、饭后动一动。$$,
$$No counting. Mind the order, go easy on the wine and move a little afterwards.$$,
$$一年一次的团圆饭，不该在计算热量中度过。几个小习惯，就能让你第二天起来不胀、不渴、不后悔。

## 上桌之前

别为了晚上这一顿饿一整天。中午照常吃，傍晚再吃一小把坚果或一个橘子，晚上才不会一坐下就停不住。

## 在桌上

1. 先吃凉拌菜和清炒时蔬，再吃鱼虾，红烧肉和丸子夹两块尝味道。
2. 饺子、年糕、八宝饭都是主食，选一样就好，不必样样来一份。
3. 汤喝清的，浮油撇掉。
4. 和家人多聊几句，二十分钟后再决定要不要添。

## 关于酒

喝酒前先吃东西，一杯酒配一杯水。痛风、肝病患者以及孕妇不要喝。使用胰岛素或降糖药的人，喝酒后几小时甚至第二天早上都可能低血糖，睡前要测一次。正在服用甲硝唑或某些头孢类抗生素的人不能喝酒，停药后也要等至少七天。

## 饭后

和孩子们下楼走一圈，比坐着看电视更助消化。剩菜两小时内放进冰箱，第二天彻底热透再吃，绿叶菜尽量当晚吃完。$$,
$$A dinner that brings the family together once a year should not be spent counting calories. A few small habits are enough to wake up without feeling bloated, thirsty or sorry.

## Before you sit down

Don't starve all day for the evening. Have a normal lunch and a handful of nuts or a tangerine in the late afternoon. You will find it easier to stop later.

## At the table

1. Begin with cold dishes and greens, move on to fish and shrimp, and take two bites of the braised pork for the taste.
2. Dumplings, rice cakes and sweet rice are all starch. Pick the one you like best.
3. Choose clear soup and skim off the fat.
4. Talk. Wait twenty minutes before you decide on a second helping.

## About alcohol

Eat before you drink, and have a glass of water with every glass of wine. If you are pregnant or have gout or liver disease, leave it out. If you use insulin or other diabetes medicine, your glucose can drop hours later or even the next morning, so measure before bed. Alcohol and some antibiotics, such as metronidazole and certain cephalosporins, are a dangerous mix, also for at least seven days after the last dose.

## Afterwards

A walk with the children does more for your stomach than the sofa. Put leftovers in the fridge within two hours, and heat them through the next day.$$),

(26, 'keto', '🍚', 2, '2025-09-20', '{draft}',
$$从生酮回到日常饮食$$,
$$Coming back from keto$$,
$$米饭慢慢加，体重先涨一两公斤是正常的水分。$$,
$$Add starch step by step, and expect a few pounds of water.$$,
$$生酮吃了一阵，想恢复主食，又怕体重反弹？慢一点加，就不用怕。

## 先知道会发生什么

碳水回来以后，肌肉和肝脏会重新存起糖原，每克糖原带着约三克水。所以头一周体重涨一到两公斤很正常，那是水，不是脂肪。刚开始几天，血糖也可能比以前升得高一些，因为身体需要时间重新适应。

## 四周的安排

1. **第一周**：每天加 25 克碳水，从浆果、酸奶和豆子开始。
2. **第二周**：再加 25 克，晚饭添半碗杂粮饭。
3. **第三周**：加上整个的水果和燕麦。
4. **第四周**：按自己的目标和感觉停在合适的量，多数人在每天 130 到 200 克之间。普通饮食有 225 到 325 克，不必全部加回来。

加碳水的同时，把油和坚果减下来。两样都多，体重才会真的上升。

## 保留好习惯

少喝含糖饮料、多吃蔬菜、每餐有蛋白质，这些和生酮无关，一直都有用。每周称一次体重，看四周的趋势，不看一天的数字。

糖尿病患者在加回碳水之前，要和医生商量用药，因为原来减掉的剂量可能需要重新调整。$$,
$$You have eaten keto for a while and would like rice and bread back, without regaining the weight? Add them slowly, and there is little to fear.

## What will happen

When carbohydrates return, muscles and liver fill their stores again, and every gram holds about three grams of water. A few extra pounds in the first week are normal. They are water, not fat. For a few days your glucose may also rise higher than it used to, because the body needs time to adapt.

## A plan for four weeks

1. **Week one**: add 25 g of carbohydrates a day, beginning with berries, yogurt and beans.
2. **Week two**: add another 25 g, such as half a bowl of whole grains at dinner.
3. **Week three**: bring back whole fruit and oats.
4. **Week four**: stay where your goal and your body feel right. For most people that is 130 to 200 g a day. An ordinary diet has 225 to 325 g, and you need not go back to all of it.

As carbohydrates go up, bring oil and nuts down. Plenty of both is what really puts on weight.

## Keep the good habits

Few sugary drinks, lots of vegetables and protein at every meal have nothing to do with keto. They always help. Weigh yourself once a week and look at the trend over a month, not at one day.

If you have diabetes, talk to your doctor before you add carbohydrates: doses that were lowered may have to change again.$$)
)
insert into public.university_articles
  (id, category_id, icon, author, read_time, title, title_en, summary, summary_en, content, content_en,
   youtube_id, translated_from, is_published, is_hidden, is_featured, is_new, is_hot, sort_order, publish_date)
overriding system value
select
  article.id, category.id, article.icon, 'Zuruvuz', article.minutes::text,
  title, title_en, summary, summary_en, content, content_en,
  case when 'video' = any (flag) then 'M7lc1UVf-VE' end, -- a stand-in until there is a film of our own
  case when 'translated' = any (flag) then 'en' end,
  not 'draft' = any (flag), 'hidden' = any (flag), 'featured' = any (flag), 'new' = any (flag), 'hot' = any (flag),
  article.id, article.day::date
from article
  cross join lateral (select article.flags::text[]) as flags (flag)
  left join public.university_categories as category on category.slug = article.category
on conflict (id) do update set
  category_id = excluded.category_id, icon = excluded.icon, author = excluded.author, read_time = excluded.read_time,
  title = excluded.title, title_en = excluded.title_en, summary = excluded.summary, summary_en = excluded.summary_en,
  content = excluded.content, content_en = excluded.content_en, youtube_id = excluded.youtube_id,
  translated_from = excluded.translated_from, is_published = excluded.is_published, is_hidden = excluded.is_hidden,
  is_featured = excluded.is_featured, is_new = excluded.is_new, is_hot = excluded.is_hot,
  sort_order = excluded.sort_order, publish_date = excluded.publish_date;

-- Articles written later take the next free number.
select setval(pg_get_serial_sequence('public.university_articles', 'id'), (select max(id) from public.university_articles));
