/** What the reminders' page and the push test say. */
export const texts = {
  testTitle: { zh: '消息推送测试', en: 'Message Push Test' },
  testExplanation: {
    zh: '☁️ 云端经服务器下发 · 📱 手机本地（5 秒后一条，之后每分钟）',
    en: '☁️ Cloud via server · 📱 On-device (5s then every min)',
  },
  testWater: { zh: '饮水', en: 'Water' },
  testMeals: { zh: '餐食', en: 'Meals' },
  testSupplement: { zh: '补充剂', en: 'Supplement' },
  testExercise: { zh: '运动', en: 'Exercise' },
  testCloud: { zh: '☁️ 云端', en: '☁️ Cloud' },
  testDevice: { zh: '📱 手机', en: '📱 Device' },
  testStop: { zh: '📱 关闭', en: '📱 Stop' },
  testSent: { zh: '云端推送已发送 ✓', en: 'Cloud push sent ✓' },
  testClosed: { zh: '已关闭', en: 'Closed' },
  testOpened: { zh: '已开启，5 秒后推送', en: 'On — push in 5s' },
  testFailed: { zh: '推送失败', en: 'Push failed' },
};
