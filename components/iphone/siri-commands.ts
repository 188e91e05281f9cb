/*
 * Supplies the content of a bilingual guide to using the app through Siri and other system
 * features. COMMANDS describes what can be said, MORE lists other places that offer the app's
 * actions, and TIPS gives short advice. It is constant data without behaviour: the display code
 * picks a language from each pair and fills in the placeholders for amounts. What the texts
 * promise, such as one glass when no amount is given, must stay in step with what the actions do.
 */
import type { IconName } from '@/components/ui/Icon';
import { BRAND } from '@/constants/theme';

/**
 * Requires both languages for a value, so that leaving out a translation is a type error. Text can
 * also be a list, as it is for the phrases.
 */
type Both<Text> = Record<'zh' | 'en', Text>;

/**
 * One card of the guide. The two phrase lists are independent and may differ in length: "tell" has
 * one phrase in Chinese and two in English. Don't match translations by their index.
 */
export interface SiriGuideCommand {
  /**
   * A name for the command that doesn't depend on the language. It must stay unique within
   * COMMANDS to be usable as a list key.
   */
  key: string;
  icon: IconName;
  /**
   * Exactly two colours, as the tuple type demands. Two of the commands take the shared BRAND pair
   * instead of colours of their own.
   */
  colors: readonly [string, string];
  /** Whether the command works without opening the app. */
  direct: boolean;
  title: Both<string>;
  /**
   * Explains what happens after the phrase. Placeholders can occur here too: the text for water
   * contains "{range}", so it needs the same replacement as the phrases, or the braces would be
   * shown to the user.
   */
  what: Both<string>;
  /** "{amt}" and "{range}" stand for amounts of water. */
  phrases: Both<readonly string[]>;
}

/**
 * The four commands that work without opening the app come first, followed by the three that open
 * it. Keep a new command in its group, and set direct to match what its description says. The
 * water command is the one with placeholders. With "300 milliliters" for "{amt}", its first
 * English phrase reads "Log 300 milliliters of water in" and then the app's name.
 */
export const COMMANDS: readonly SiriGuideCommand[] = [
  {
    key: 'tell',
    icon: 'magic',
    colors: BRAND,
    direct: true,
    title: { zh: '告诉 Zuruvuz', en: 'Tell Zuruvuz — in your own words' },
    what: {
      zh: 'Siri 会问你要记什么，随口说一句就行：喝的水、咖啡，或清单里的补充剂。',
      en: 'Siri asks what to log. Answer in your own words: water, coffee or supplements from your list.',
    },
    phrases: { zh: ['告诉 Zuruvuz'], en: ['Tell Zuruvuz', 'Update Zuruvuz'] },
  },
  {
    key: 'logWater',
    icon: 'tint',
    colors: ['#38bdf8', '#0284c7'],
    direct: true,
    title: { zh: '记水', en: 'Log water' },
    what: {
      zh: '可以说具体的量（{range}）、“一杯”或“一瓶”；不说就记一杯。自定义时 Siri 会问你喝了多少。',
      en: 'Say an amount ({range}), "a glass" or "a bottle"; otherwise one glass is logged. For a custom amount, Siri asks how much.',
    },
    phrases: {
      zh: ['用 Zuruvuz 记{amt}水', '用 Zuruvuz 记一杯水', '用 Zuruvuz 补水', '用 Zuruvuz 自定义记水'],
      en: [
        'Log {amt} of water in Zuruvuz',
        'Log a glass of water in Zuruvuz',
        'Drink water with Zuruvuz',
        'Log a custom amount of water in Zuruvuz',
      ],
    },
  },
  {
    key: 'logCoffee',
    icon: 'coffee',
    colors: ['#b45309', '#78350f'],
    direct: true,
    title: { zh: '记一杯咖啡', en: 'Log a coffee' },
    what: {
      zh: '记下和上次一样的咖啡（第一次是中杯美式），也可以说出以前记过的咖啡名。',
      en: 'Logs the same coffee as last time (a medium Americano the first time), or one that you have logged before and name.',
    },
    phrases: {
      zh: ['用 Zuruvuz 记一杯咖啡', '用 Zuruvuz 记一杯拿铁', '在 Zuruvuz 记录咖啡'],
      en: ['Log a coffee in Zuruvuz', 'Log a latte in Zuruvuz', 'Log coffee in Zuruvuz'],
    },
  },
  {
    key: 'supplements',
    icon: 'medkit',
    colors: ['#10b981', '#047857'],
    direct: true,
    title: { zh: '补充剂打卡', en: 'Check in supplements' },
    what: {
      zh: '打卡当前时段的所有补充剂，或你说出名字的那一种，绝不重复打卡。',
      en: 'Checks in all supplements for this time of day, or the one you name, and never twice.',
    },
    phrases: {
      zh: ['在 Zuruvuz 打卡补充剂', '在 Zuruvuz 打卡维生素 D', '用 Zuruvuz 打卡今天的补充剂'],
      en: [
        'Check in supplements in Zuruvuz',
        'Check in vitamin D in Zuruvuz',
        'Take my supplements with Zuruvuz',
      ],
    },
  },
  {
    key: 'recognize',
    icon: 'camera',
    colors: ['#f97316', '#ec4899'],
    direct: false,
    title: { zh: '拍照识别一餐', en: 'Snap & analyze a meal' },
    what: { zh: '打开相机并开始识别。', en: 'Opens the camera and starts the analysis.' },
    phrases: {
      zh: ['用 Zuruvuz 识别食物', '用 Zuruvuz 拍照识别', '在 Zuruvuz 拍照记餐'],
      en: ['Recognize food with Zuruvuz', 'Snap a meal with Zuruvuz', 'Log a meal photo in Zuruvuz'],
    },
  },
  {
    key: 'ravo',
    icon: 'microphone',
    colors: BRAND,
    direct: false,
    title: { zh: '和 Ravo 聊聊', en: 'Talk to Ravo' },
    what: { zh: '打开语音助手 Ravo。', en: 'Opens Ravo, the voice assistant.' },
    phrases: {
      zh: ['在 Zuruvuz 和 Ravo 聊天', '打开 Zuruvuz 的 Ravo', '开始 Zuruvuz Ravo'],
      en: ['Talk to Ravo in Zuruvuz', 'Open Ravo in Zuruvuz', 'Start Zuruvuz Ravo'],
    },
  },
  {
    key: 'hydration',
    icon: 'bar-chart',
    colors: ['#22d3ee', '#0891b2'],
    direct: false,
    title: { zh: '打开补水页', en: 'Open hydration' },
    what: { zh: '打开今天的喝水进度。', en: "Opens today's hydration progress." },
    phrases: {
      zh: ['打开 Zuruvuz 的补水页', '查看 Zuruvuz 的喝水进度'],
      en: ['Open the water page in Zuruvuz', 'Show my hydration in Zuruvuz'],
    },
  },
];

/**
 * Ways to reach the actions without speaking a phrase. Some depend on a system version, which the
 * text itself states (iOS 18 for the controls, iOS 26 for Visual Intelligence), because an entry
 * has no field for it. Entries have no key either, so a list has to identify them by something
 * else, such as the label, which differs in each entry.
 */
export const MORE: readonly { icon: IconName; label: Both<string>; text: Both<string> }[] = [
  {
    icon: 'sliders',
    label: { zh: '控制中心 · 锁屏 · 操作按钮', en: 'Control Center · Lock Screen · Action button' },
    text: {
      zh: 'iOS 18 起，可在控制中心添加“记水”“记咖啡”“补充剂打卡”，也可以设到操作按钮上。',
      en: 'On iOS 18 and later, add Log Water, Log Coffee and Check In Supplements in Control Center, or put them on the Action button.',
    },
  },
  {
    icon: 'tint',
    label: { zh: '灵动岛 / 锁屏常驻', en: 'Live Activity' },
    text: {
      zh: '在首页饮水卡片的提醒按钮里打开，然后在锁屏或灵动岛上点“+ 250 ml”。',
      en: 'Turn it on with the reminder button on the water card on Home, then tap "+ 250 ml" on the Lock Screen or Dynamic Island.',
    },
  },
  {
    icon: 'eye',
    label: { zh: '视觉智能', en: 'Visual Intelligence' },
    text: {
      zh: 'iOS 26 起，在支持 Apple 智能的 iPhone 上用视觉智能对准食物，再点 Zuruvuz 的识别操作。',
      en: "On iOS 26 and later, on iPhones with Apple Intelligence, point Visual Intelligence at food and tap Zuruvuz's analyze action.",
    },
  },
  {
    icon: 'search',
    label: { zh: '聚焦搜索', en: 'Spotlight' },
    text: {
      zh: '在聚焦搜索中输入 Zuruvuz，就能找到这些操作。',
      en: 'Type Zuruvuz in Spotlight to find the actions.',
    },
  },
  {
    icon: 'th-large',
    label: { zh: '快捷指令 App', en: 'Shortcuts app' },
    text: {
      zh: '快捷指令资料库里的 Zuruvuz 一栏列出所有操作，可以放到主屏幕，或用在每天的自动化里。',
      en: "Zuruvuz's row in the Shortcuts library lists every action. Place them on the Home Screen or use them in a daily automation.",
    },
  },
];

/**
 * Advice in reading order, starting with what is needed before the first try. The tip about
 * opening the app after adding a supplement or a coffee belongs to the commands above that accept
 * such names: until then Siri doesn't know the new name.
 */
export const TIPS: readonly Both<string>[] = [
  { zh: '第一次使用前，先打开一次 App。', en: 'Open the app once before your first try.' },
  { zh: '每次都要说出 Zuruvuz 这个名字。', en: 'Always say the name Zuruvuz.' },
  {
    zh: '用 Siri 的语言说话。语言可在“设置 › Siri”中查看。',
    en: "Speak in Siri's language. You can check it in Settings › Siri.",
  },
  {
    zh: '新增补充剂或记过新的咖啡后，打开一次 App，Siri 才会认识它的名字。',
    en: 'After adding a supplement or logging a new coffee, open the app once so that Siri learns its name.',
  },
  {
    zh: '快速记录只会添加那杯水、咖啡或你自己的补充剂。Siri 读不到你的健康和餐食数据。',
    en: 'Quick logging only adds that water, coffee or your own supplements. Siri cannot read your health or meal details.',
  },
  {
    zh: '切换账号或退出登录后，Siri 和控制中心不再记录到原来的账号。',
    en: 'After you switch accounts or sign out, Siri and Control Center stop logging to the old account.',
  },
];
