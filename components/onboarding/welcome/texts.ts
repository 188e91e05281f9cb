/**
 * Holds the wording of the two opening pages, each entry in Chinese and English. A page passes one
 * of the maps to `useTexts` and reads the entries by name, as in `t.start`. Both maps have a
 * `start` entry with different words, so it matters which map a component imports. `StepWelcome`
 * reads only part of the first map; the entries about nutrients, goals and supplements are not
 * used in it.
 */
export const welcomeTexts = {
  tagline: { zh: 'AI NUTRITION AGENT', en: 'AI NUTRITION AGENT' },
  headline1: { zh: '不只是记录您的饮食', en: 'Not just logging your meal —' },
  headline2: { zh: '我们是您的 AI 营养智能体！', en: 'We are your AI nutrition agent!' },
  cycle: {
    zh: '每一天 = 拍照 · AI 分析 · 追踪健康 · 持续优化',
    en: 'Every day = Snap · Analyze · Track · Improve',
  },
  nutrients: { zh: '49 项营养指标', en: '49 Nutrients Tracked' },
  nutrientsMore: { zh: '拍照即识别，AI 全程驱动分析', en: 'Photo-first, AI-powered analysis' },
  goals: { zh: '三种健康目标', en: 'Three Health Goals' },
  balance: { zh: '平衡', en: 'Balance' },
  loss: { zh: '瘦身', en: 'Weight Loss' },
  repair: { zh: '细胞修复', en: 'Cell Repair' },
  supplements: { zh: '补充剂管理', en: 'Smart Supplements' },
  supplementsMore: { zh: '基于 AI 的补充剂优化方案', en: 'AI-powered supplement optimization' },
  duration: {
    zh: '点击下方按钮开始初始化设置，大约需要 3–5 分钟，感谢您的配合。',
    en: 'Tap the button below to begin setup — takes about 3–5 minutes. Thank you!',
  },
  start: { zh: '开始初始化设置', en: 'Start Your Initialization' },
  resume: { zh: '继续上次设置', en: 'Resume Last Session' },
  startOver: { zh: '从头开始', en: 'Start Over' },
  alreadyUser: { zh: '已有账号？', en: 'Already a user?' },
  logIn: { zh: '点此登录', en: 'Log In Here' },
  exit: { zh: '退出', en: 'Exit' },
};

/**
 * The blank lines in `setup` are its paragraph breaks: the whole text is rendered as a single
 * element, so removing them would run the paragraphs together. The estimate of 3–5 minutes appears
 * here and in `duration` of `welcomeTexts`, in both languages, so a new estimate means changing
 * four strings.
 */
export const introTexts = {
  title: { zh: '欢迎来到 Zuruvuz', en: 'Welcome to Zuruvuz' },
  subtitle: { zh: 'AI 营养智能体', en: 'AI NUTRITION AGENT' },
  setup: {
    zh: '接下来请您完成一个简单的初始化设置，这对您的正常使用非常重要。\n\n这个设置向导用于辅助您完成 Zuruvuz 的初始化设置，例如计算您的 BMR、BMI、为您定制专属营养方案等。我们十分在意您的隐私，推荐您匿名或使用昵称来使用 Zuruvuz。\n\n全部过程大约需要 3–5 分钟，谢谢您的耐心 💛\n\nZuruvuz 由真正每天身处其中的人倾力打造，made with love。',
    en: "Let's complete a quick setup — it's essential for the best experience.\n\nThis setup wizard helps you initialize Zuruvuz — for example, calculating your BMR, BMI and tailoring a personalized nutrition plan for you. We care deeply about your privacy, and recommend using Zuruvuz anonymously or with a nickname.\n\nThe whole thing takes about 3–5 minutes. Thanks for your patience 💛\n\nZuruvuz is built by people who live this journey every day — made with love.",
  },
  privacy: {
    zh: '您的个人信息与饮食记录均加密安全存储，我们绝不会将您的数据出售给任何第三方。',
    en: 'Your personal info and diet records are encrypted and safely stored. We will never sell your data to any third party.',
  },
  start: { zh: '开始设置', en: 'Get Started' },
};
