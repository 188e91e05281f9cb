/** What the profile tab says that the string table lacks. */
export const texts = {
  goal: { zh: '目标', en: 'Goal' },
  notSet: { zh: '未设置', en: 'Not set' },

  terms: { zh: '条款与隐私政策', en: 'Terms & Privacy Policy' },
  about: { zh: '关于 Zuruvuz', en: 'About Zuruvuz' },

  ravoMode: {
    zh: 'AI 语音对话助手，短按启动，长按开相机',
    en: 'AI voice companion — tap to chat, hold to open camera',
  },
  cameraMode: {
    zh: '快速拍照识别食物，长按进入 Ravo',
    en: 'Quick food photo recognition — tap to shoot, hold for Ravo',
  },
};
