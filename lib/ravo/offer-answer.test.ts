/*
 * Sorts English and Chinese answers to an offer to record a meal into yes, no, a meal type or
 * `else`, and compares the result with the meaning they are filed under. The phrases stand in one
 * table, whose keys double as the expected results of the helper that combines the three functions
 * for answers. The yes and no groups serve a second time, to measure how often
 * `saysMoreThanAnswer` takes a plain answer for a longer message. That measure and the sentences
 * after it pull in opposite directions: knowing more words lowers the share, but may hide a
 * sentence that the AI has to get.
 */
import { expect, it } from 'vitest';

import { saysMoreThanAnswer } from '@/lib/ravo/more';
import { isConfirmation, isDenial, namedMeal } from '@/lib/ravo/offer-answer';

/**
 * Splits at a bar or a line break and drops the blanks around it, so the indentation of the tables
 * does not get into the phrases. Without `trim`, the line breaks at both ends of a table would
 * give two empty answers. A bar at the end of a line would also give one, since the bar and the
 * line break each split: "a |\n b" becomes "a", "" and "b".
 */
const list = (text: string) => text.trim().split(/ *[|\n] */);

/** What people answer when Ravo asks "Would you like to record it?" */
const ANSWERS = {
  yes: list(`
    Yes | yes please | Yeah | yeah sure | Yep. | yup | Yes, record it. | Yes, please record it for me
    ok | okay | OK great | okay do it | Sure | sure thing | Sure, why not? | sure go ahead | Go ahead
    go for it | Please do. | please | record it | Log it. | log it please | Add it. | save it
    Absolutely! | definitely | Of course. | sounds good | That's right | correct | right | perfect
    great thanks | Can you log it? | could you record that please | I would. | I'd like that
    I would like to record it | uh-huh | Mm-hmm | yes thank you | yeah that would be great
    Yes, I want to record it. | I do | alright | all right then | fine | yes yes yes | oh yeah
    Well, yes. | um yes | hmm ok | Let's do it | do it | Don't forget to log it | you can record it
    yes of course I ate all of it | Yeah, I just had that. | ok cool put it in my diary
    sure, add it to today | please log that for me | would you please | yes, no problem | Yeah why not
    Yes, I need to keep track of everything | OK, thanks a lot | I think so, yes | That would be nice
    I guess so | 好 | 好的 | 好啊 | 好呀好呀 | 好吧 | 好的，谢谢 | 好的，帮我记上 | 好，记录一下吧 | 是
    是的。 | 是的，需要 | 对 | 对的 | 对啊 | 对，帮我记一下 | 嗯 | 嗯嗯 | 嗯，记吧 | 嗯好的 | 行 | 行吧
    行，你记吧 | 可以 | 可以的 | 可以啊记一下 | 没问题 | 需要 | 需要，谢谢 | 要 | 要的 | 要记 | 记
    记吧 | 记录 | 记录一下 | 记一下吧 | 帮我记录一下 | 请记录。 | 麻烦帮我记一下 | 记上 | 记下来 | 当然
    当然要记 | 当然可以 | 确认 | 确定 | 没错 | 就这样记吧 | 那就记吧 | 那好吧 | 必须的 | 呃，好的 | OK
    ok的 | 加上吧 | 存一下 | 能帮我记一下吗？ | 你能帮我记录吗 | 别忘了记 | 我要记录 | 来吧 | 好嘞
    好的没问题 | 是啊，我全吃完了 | 好，今天的都要记 | 嗯，麻烦你了 | 辛苦了，记一下 | 那你帮我记上呗
    行啊，谢谢你 | 可以，记进去 | Yes, go ahead and save it | Yeah please, that would help
    Sure, thank you Ravo | okay sounds good to me | Yes it is | ya | yes I would
    Yeah, you can add that | OK fine | I want to log it | yes, that's what I had | Oh sure, thanks
    Yes, record this meal | Please, go ahead. | yeah yeah | Of course, please
    That's correct, thank you | ok let me record that | sure, log the meal | yes absolutely
    Yep, that looks right | Record please | Uh, yeah. | yes, track it | ok, put it down
    Yes, I'd like to | That would be great, thanks | Good, save that | 好的好的 | 嗯，帮我记录下来
    是的，请记录 | 可以，谢谢你 | 对对对 | 好，麻烦你 | 行，记吧 | 嗯嗯，记上吧 | 好哒 | 没问题，记吧
    那记一下吧 | 请帮我记录，谢谢 | 当然了 | 要记录 | 对，就是这个 | 是的，我要记录这一餐 | 好的，辛苦了
    给我记上 | 记录这个 | 我需要记录 | 嗯，可以 | 好滴 | 帮我存起来 | 啊对 | 你记一下吧 | 好啊，都记上
    可以呀，帮我加进去 | 是啊 | 麻烦记录一下，谢谢 | 确定，记录吧
    I'm fine, log it | I'm fine log it | No, I'm fine. Log it please | no I'm fine log it please
    it's fine log it | No thanks, log it | thanks log it | I'm fine, can you log it? | that's all, log it
    我没事，记录吧 | 没事记一下吧 | 谢谢记一下 | 没有了，记吧
  `),
  no: list(`
    No | no thanks | No, thank you. | Nope | nah | Not now | not really | no don't | Don't record it.
    don't log that | dont record it | Please don't. | please do not record this | skip | Skip it
    skip this one please | cancel | Never mind | nevermind | Forget it. | ok, forget it
    It's ok, thanks | that's ok, no need | I'm good | I'm good thanks | No need. | not necessary
    sure, skip it | yeah no | Actually no | ok no | leave it | I'd rather not | I don't want to
    I don't think so | I didn't eat it | I haven't eaten it yet | No, I was just asking.
    I was just curious | I already logged it | Yes, but please do not record it | pass | don't bother
    not today | no, no, no | Well, I would say no | um, no | Oh, no thanks, not this time
    Okay, never mind then | right, don't save that | sure, but don't add it | You can skip that
    I don't need it recorded | There's no need to record it | 不 | 不用 | 不用了 | 不用了谢谢 | 不要
    不要记 | 不需要 | 不必了 | 不了 | 算了 | 算了吧 | 还是算了 | 别 | 别记 | 别记了 | 先不用 | 先不记
    暂时不用 | 好了不用了 | 好的，不用了 | 没必要 | 没事，不用 | 取消 | 取消吧 | 跳过 | 跳过吧 | 否
    不是 | 我没吃 | 我还没吃呢 | 我只是问问 | 随便问问而已 | 嗯…不用 | 嗯，还是不要记了 | 可以不记吗
    已经记过了 | 不记 | 不记了 | 不想记 | 免了 | 用不着 | 你别记 | 那就不记了 | 行了，不用记
    好，那就算了 | 是的，不需要记录 | 对，不记 | 谢谢，不用 | 这个就不用记录了 | 无需记录
    No, that's fine | No, I do not want that | Not this time | nah, skip it | Please skip this.
    No, don't worry about it | OK, but don't save it | yes, I mean no | That won't be necessary
    I would rather not record it | No, leave it please | don't | Not needed, thanks
    No, it's already in there | I've logged that already | Cancel that. | hmm, no thank you
    Sure... actually, don't | I'm not going to eat it | You do not have to log it | 不用麻烦了
    不用记录 | 不要记录了 | 嗯不用了 | 不需要，谢谢 | 算了，别记了 | 好吧，那不记了 | 先别记 | 不用不用
    今天不记了 | 我不想记录 | 不好意思，不用了 | 这次不用 | 可以了，不用记 | 还没吃，先不记 | 不不不
    I'm fine, don't log it | thanks don't log it | No, that's fine, thanks | No, that's all, don't log it
    I'm fine, log it later | 没事，不用记 | 没有了，别记
    OK thanks, I was just wondering | 是的，我已经拍照记了 | 我已经记录过了 | 没有必要记 | 行吧，算了 | 不，谢谢 | 对，不用
  `),
  /** Questions, corrections of the offer, and other topics */
  else: list(`
    What about dinner? | How many calories are in a banana? | is that a lot
    How much protein does it have? | ok and how much protein is that | It was two bowls
    actually it was a large one | Make it 200 grams | I only ate half | there was also an egg
    No, it was chicken, not beef | yes, but two bowls | Yes, but it was yesterday | that was yesterday
    I'm making dinner now | what should I eat for lunch tomorrow | How much water have I had today?
    Is it healthy? | why so many calories | Right now I am a bit tired | Okra is my favourite vegetable
    Nothing is better than noodles | notice how sleepy I get after lunch
    Can I eat watermelon at night? | should I go for a run | I have a headache
    Do you know a good recipe for soup? | yes or no, is rice bad for me? | Tell me a joke
    What do you mean? | I also had a coffee with it | can you record what I drank yesterday
    it had no cheese | no sugar in it | 好吃吗 | 好吃 | 好像是两碗 | 对虾过敏怎么办 | 对身体好吗
    是不是太多了 | 是两碗，不是一碗 | 这个健康吗 | 蛋白质有多少 | 晚饭吃什么好 | 我晚上还能吃什么
    还有一个鸡蛋 | 可以吃西瓜吗 | 行走有助于减肥吗 | 不对，是一大碗 | 不是牛肉，是羊肉 | 我对海鲜过敏
    昨天吃的 | 是昨天晚上的 | 我正在做晚饭 | 为什么这么高 | 我有点头疼 | 不加糖的 | 只吃了一半
    大概200克 | 明天早餐吃什么 | 你说什么 | 好累啊 | 是什么意思 | 别的还有什么推荐
    行李箱里还有饼干，能吃吗 | 记得我昨天吃了什么吗 | How about vegetables?
    Okay, is that more than yesterday? | yes, and a glass of milk | It was three slices actually
    no, that was pork | How do I lose weight | Sure is hot today | Oklahoma has good steaks
    What did I eat today? | Recommend something for dinner | right, but only one egg
    That was last night | I feel full | Is it too salty? | no beef, just noodles
    how long should I sleep | I forgot to say there was cheese on it | Should I drink more
    actually it was brown rice | My knee hurts | 好多啊 | 好像没有那么多 | 对了，我还喝了一杯奶茶
    是鸡肉不是猪肉 | 热量高不高 | 那晚饭呢 | 行不行啊这个热量 | 好，那晚上吃什么 | 可以换成米饭吗
    要多喝水吗 | 其实是三个鸡蛋 | 没有放油 | 嗯，但是只吃了一半 | 前天吃的 | 我想减肥 | 这个含糖吗
    I'll log it myself | OK, I'll log it myself | my wife will log it | thanks my wife will log it
    No, that's all | no that's all thanks | Nope, that's it | No, nothing else | no, just water | No, that's all I had
    好的，我自己记 | 好的，我老婆会记 | 不，没有了 | 没有了，谢谢 | 没有，就这些 | 就这样吧
    需要多少蛋白质 | 我今天走了一万步 | 不是很饿 | 要是多吃一碗呢
  `),
  // The name of a meal counts as a yes.
  breakfast: list(`
    breakfast | Yes, for breakfast | that was my breakfast | 早餐 | 记成早餐 | 这是我的早餐
    Yes, breakfast please | 是早餐
  `),
  lunch: list(`
    Lunch | as lunch please | yes, log it as lunch | it's my lunch | I guess lunch | Put it under lunch.
    午餐 | 应该是午餐 | 好的，午餐 | 记到午餐里 | 算午饭吧 | 中饭 | I think lunch | 放到午餐 | 午饭吧
    log it for lunch please
  `),
  dinner: list(`
    Dinner! | sure, that was dinner | I would say dinner | 晚餐 | 行，记成晚餐 | 是晚饭 | for dinner
    晚饭 | 好，晚餐
  `),
  snack: list(`a snack | Please record it as a snack | just a snack | 零食 | 就当零食吧 | Sure, as a snack`),
  late_night: list(`late night | 夜宵 | 嗯，算夜宵 | 当夜宵吧`),
};

/**
 * The meal type comes first because an answer such as "Yes, for breakfast" also agrees, and a
 * plain 'yes' would lose the type. The order of the other two does not matter, as both compare the
 * one result of `judge` and cannot be true together. What passes all three is 'else', which leaves
 * the offer open. `asked` tells whether a meal type was proposed before.
 */
const understood = (words: string, asked = false) =>
  namedMeal(words, asked) ?? (isConfirmation(words) ? 'yes' : isDenial(words) ? 'no' : 'else');

// Runs one test for each key of the table. A key has to be spelled like a result of `understood`,
// that is 'yes', 'no', 'else' or a meal type, or its whole group fails.
it.each(Object.entries(ANSWERS))('understands each answer that means "%s"', (meaning, answers) => {
  // Comparing the misunderstood answers with an empty list makes a failure show all of them at
  // once, instead of stopping at the first.
  expect(answers.filter((words) => understood(words) !== meaning)).toEqual([]);
});

// A missing word in the lists of simple answers costs an AI request, so a few misses are accepted
// here. The limit is a share and not a count, which lets the table grow. The comparison is strict:
// of 300 answers, 17 might be sent on, but 18 are exactly 0.06 and fail. Meal names are not
// measured.
it('bothers the AI with few of the answers that say no more than yes or no', () => {
  const answers = [...ANSWERS.yes, ...ANSWERS.no];
  const heard = answers.filter((words) => saysMoreThanAnswer(words));
  expect(heard.length / answers.length).toBeLessThan(0.06);
});

// Each sentence is close to a simple answer, but leaves a rest once the known words are taken out.
// "Well" stays after "not", and 行 stays after 不. "Save" is no order to record when "me" follows,
// and "down" counts only in "put it down". "Coffee" stays because drinks are left out of the meal
// names. 帮 needs a verb like 记 within the next few characters, and 没用 is not in the lists.
// Loosening one of these patterns would keep the sentence from the AI.
it.each([
  "No, I'm not well",
  'no I am so down',
  'No, save me',
  'Yes. Coffee.',
  '不，我不行了',
  '好的，帮帮我',
  '不，没用了',
])('knows that "%s" says more than that', (words) => {
  // No food name is passed, so nothing is removed as the name of the offered food.
  expect(saysMoreThanAnswer(words)).toBe(true);
});

// A yes at the start is not enough: `agrees` also wants no refusal and no hesitation, and a
// question or a change of the offer makes the result null. For corrections the order in `judge`
// matters, as it looks for a change before it looks for a refusal. Taking "No, chicken" for a no
// would drop an offer that the user wants corrected.
it.each([
  // Unusual ways to agree are not recognised. Ravo then asks again.
  ['Very good', 'else'],
  ['Would you mind logging it?', 'else'],
  // These begin like a yes, but do not agree.
  ['OK, maybe later', 'else'],
  ['好，回头再记', 'else'],
  ['Yes, but I threw it away', 'else'],
  ['对了，帮我查一下天气', 'else'],
  ['I would like to know more about rice', 'else'],
  ['我想看看今天的记录', 'else'],
  ['okay, tell me about fish', 'else'],
  // These correct the food and do not refuse the record.
  ['No, chicken', 'else'],
  ['不，鸡肉', 'else'],
  ['没用油', 'else'],
])('takes "%s" for %s', (words, meaning) => {
  // `asked` keeps its default of false, so these are answers to an offer without a proposed meal
  // type.
  expect(understood(words)).toBe(meaning);
});

/** Answers to "Record as Late Night? Or say a different meal type." */
it.each([
  ['yes', 'yes'],
  ['no thanks', 'no'],
  ["no, don't log my lunch", 'no'],
  ['No, lunch', 'lunch'],
  ['not late night, dinner', 'dinner'],
  ['不是夜宵，是午餐', 'lunch'],
  ['change it to lunch', 'lunch'],
  ['a coffee', 'beverage'],
  ['What about dinner?', 'else'],
  ['不是午餐', 'else'],
])('takes "%s" for %s when a meal was proposed', (words, meaning) => {
  // With `true`, `namedMeal` first removes the refusing part. "No, lunch" loses its "no", and "not
  // late night, dinner" loses "not late night", so the type that remains is the one the user
  // wants. 不是午餐 loses everything and names no type. "A coffee" gives 'beverage' here, while
  // without a proposal it would count as one more drink.
  expect(understood(words, true)).toBe(meaning);
});
