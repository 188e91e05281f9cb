/**
 * The words of the push test in Chinese and English. `KINDS` in the modal refers to `water`,
 * `meals`, `supplement` and `exercise` by key, so renaming one of them means changing it there
 * too.
 */
export const texts = {
  title: { zh: '消息推送测试', en: 'Message Push Test' },
  explanation: {
    zh: '☁️ 云端经服务器下发 · 📱 手机本地（5 秒后一条，之后每分钟）',
    en: '☁️ Cloud via server · 📱 On-device (5s then every min)',
  },
  water: { zh: '饮水', en: 'Water' },
  meals: { zh: '餐食', en: 'Meals' },
  supplement: { zh: '补充剂', en: 'Supplement' },
  exercise: { zh: '运动', en: 'Exercise' },
  cloud: { zh: '☁️ 云端', en: '☁️ Cloud' },
  device: { zh: '📱 手机', en: '📱 Device' },
  stop: { zh: '📱 关闭', en: '📱 Stop' },
  sent: { zh: '云端推送已发送 ✓', en: 'Cloud push sent ✓' },
  closed: { zh: '已关闭', en: 'Closed' },
  opened: { zh: '已开启，5 秒后推送', en: 'On — push in 5s' },
  failed: { zh: '推送失败', en: 'Push failed' },
};
