/**
 * Holds the short texts of the jogging pages, each in Chinese and English under one key. Names in
 * braces are placeholders that fmt fills, so both languages must use names that the caller
 * supplies. outcomeText supplies `time` and `n` to the bodies shown after a run, and builds `time`
 * first from `minutesAndSeconds` or `onlySeconds`: 125 seconds become "2m 5s". The tip is one
 * sentence cut into three parts, whose outer spaces keep the words apart. The 5 and 30 minutes are
 * written out here, so they must change together with GOAL_S and CAP_S.
 */
export const texts = {
  title: { zh: '原地超慢跑', en: 'Slow Jogging' },
  help: { zh: '查看向导', en: 'Show the introduction' },
  today: { zh: '今日已完成 {n} / 4 次', en: 'Today: {n} / 4 sessions' },
  stop: { zh: '■  停止本次', en: '■  Stop' },
  saving: { zh: '保存中…', en: 'Saving…' },
  records: { zh: '今日训练记录', en: "Today's Sessions" },

  tip: { zh: '💡 Zuruvuz 建议', en: '💡 Zuruvuz Tip' },
  tipBefore: { zh: '每日至少 ', en: 'At least ' },
  tipDose: { zh: '4 次 × 5 分钟', en: '4 × 5-minute' },
  tipAfter: {
    zh: ' 原地超慢跑，有助于改善血液循环、降低血压、稳定血糖。随时随地均可进行。',
    en: ' slow jogging sessions per day can improve circulation, lower blood pressure, and stabilize blood glucose — anytime, anywhere.',
  },
  science: { zh: '查看科学研究报告', en: 'View Science Report' },

  // Before a run
  adviceTitle: { zh: '⚠️ 运动时间提醒', en: '⚠️ Timing Advisory' },
  afterWater: { zh: '刚刚喝水 10 分钟内', en: 'within 10 min of drinking water' },
  afterMeal: { zh: '正餐后 20 分钟内', en: 'within 20 min of a meal' },
  and: { zh: '，', en: ' and ' },
  advice: {
    zh: '{reasons}不建议进行此活动，以免引起胃部不适。\n\n是否仍要开始？',
    en: 'You are {reasons}. Exercise right now may cause stomach discomfort.\n\nStart anyway?',
  },
  cancel: { zh: '取消', en: 'Cancel' },
  startAnyway: { zh: '仍要开始', en: 'Start Anyway' },

  // The dial
  go: { zh: '开始!', en: 'Go!' },
  ready: { zh: '准备好了吗', en: 'Ready?' },
  secondsLeft: { zh: '{n}秒', en: '{n}s' },
  starting: { zh: '马上开始…', en: 'Just a moment…' },
  tapToStart: { zh: '点击开始', en: 'Tap to start' },
  keepGoing: { zh: '继续坚持！', en: 'Keep going!' },
  almostThere: { zh: '快完成啦！', en: 'Almost there!' },
  tapToPause: { zh: '点击暂停', en: 'Tap to pause' },
  tapToResume: { zh: '点击继续', en: 'Tap to resume' },

  // Where to put the phone
  placement: { zh: '📱 手机放置建议', en: '📱 Phone Placement Tips' },
  inHand: { zh: '· 拿在手里一起摆动', en: '· Hold in hand and swing with arms' },
  inPocket: { zh: '· 揣在裤兜或胸前口袋', en: '· Tuck in pocket or chest pouch' },
  withWatch: {
    zh: '· 有 Apple Watch 或计步器可放置手机',
    en: '· With Apple Watch, you can set the phone down',
  },

  // After a run
  ok: { zh: '好的', en: 'OK' },
  saveAgain: { zh: '再次保存', en: 'Save Again' },
  minutesAndSeconds: { zh: '{m}分{s}秒', en: '{m}m {s}s' },
  onlySeconds: { zh: '{s}秒', en: '{s}s' },
  shortTitle: { zh: '很好的开始！💪', en: 'Great Start! 💪' },
  shortBody: {
    zh: '你坚持了 {time}，继续努力，每次 5 分钟！',
    en: 'You lasted {time}. Keep it up — aim for 5 minutes!',
  },
  doneTitle: { zh: '🎉 太棒了！', en: '🎉 Excellent!' },
  doneBody: {
    zh: '你已完成 {time} 的超慢跑训练！今日第 {n} 次打卡成功，已记录到运动日志。',
    en: 'You completed {time} of slow jogging! Session {n} for today — logged to your activity journal.',
  },
  partTitle: { zh: '坚持就是胜利！', en: 'Every Step Counts!' },
  partBody: {
    zh: '本次运动 {time}。\n\n已为您记录，下次挑战 5 分钟完整训练！',
    en: 'Session time: {time}.\n\nLogged! Next time, go for the full 5 minutes!',
  },
  capTitle: { zh: '🎉 30分钟完成！', en: '🎉 30 Minutes Complete!' },
  capBody: {
    zh: '恭喜完成完整30分钟训练！已记录到运动日志。',
    en: 'Great job! Full 30-minute session logged to your activity journal.',
  },
  lostTitle: { zh: '训练完成，但未能保存', en: 'Well Done, but Not Saved' },
  lostBody: {
    zh: '你完成了 {time} 的超慢跑，但未能记录到运动日志。请检查网络连接。',
    en: 'You jogged for {time}, but it could not be logged to your activity journal. Please check your connection.',
  },
  partLostBody: {
    zh: '你完成了 {time} 的超慢跑，但运动日志只记录了前 5 分钟。请检查网络连接。',
    en: 'You jogged for {time}, but only the first 5 minutes were logged to your activity journal. Please check your connection.',
  },

  // The introduction
  skip: { zh: '跳过向导', en: 'Skip intro' },
  beat: { zh: '180 步/分 · 每 0.33 秒一步', en: '180 steps/min · one step every 0.33 s' },
  guideTitle: { zh: '原地超慢跑 · 科学研究报告', en: 'Slow Jogging · Science Report' },
};
