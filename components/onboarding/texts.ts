export const texts = {
  title: { zh: '欢迎来到 Zuruvuz', en: 'Welcome to Zuruvuz' },
  body: {
    zh: '我们先按一位身高 168 厘米、体重 65 公斤、希望保持体重的人来计算目标。您自己的信息以后可以再填写。',
    en: 'We start with the targets of a person of 168 cm and 65 kg who wants to keep their weight. You can enter your own details later.',
  },
  guestBody: {
    zh: '记录每一餐，了解 49 种营养素。请先登录或注册。',
    en: 'Log what you eat and see 49 nutrients. Please sign in or create an account first.',
  },
  start: { zh: '开始使用', en: 'Get started' },
  signIn: { zh: '登录或注册', en: 'Sign in or sign up' },
};
