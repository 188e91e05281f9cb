/** What the supplement screens say that the string table lacks. */
export const texts = {
  // Check-in card
  manage: { zh: '管理补充剂', en: 'Manage supplements' },
  cardEmptyTitle: { zh: '尚未添加补充剂', en: 'No supplements yet' },
  cardEmptyHint: {
    zh: '添加至少一种补充剂后，这里将启用每日时间轴打卡计划',
    en: 'Add at least one supplement to enable the daily timeline check-in',
  },
  cardEmptyButton: { zh: '前往补充剂管理', en: 'Manage Supplements' },
  checkedIn: { zh: '补充剂打卡：{name}', en: 'Supplement Check: {name}' },
  leftInSlot: { zh: '还有{n}种未服用', en: '{n} still to take' },
  slotDone: { zh: '已全部服用', en: 'All taken' },
  doneToday: { zh: '今日完成', en: 'Done today' },

  // Reminder page
  reminderTitle: { zh: '提醒补充剂', en: 'Supplements Due' },
  auto: { zh: '自动', en: 'Auto' },
  manual: { zh: '手动', en: 'Manual' },
  mode: { zh: '时段模式', en: 'Time slot mode' },
  currentSlot: { zh: '当前时段', en: 'Current time slot' },
  chooseSlot: { zh: '选择时段', en: 'Choose a time slot' },
  slotAllDone: { zh: '当前时段补充剂已全部打卡！', en: 'All supplements for this time slot are checked in!' },
  dayAllDone: { zh: '所有补充剂今日已全部打卡！', en: 'All supplements are checked in for today!' },
  slotEmpty: { zh: '{slot}时段暂无补充剂', en: 'No supplements planned for this time: {slot}' },
  listEmpty: { zh: '尚未添加任何补充剂', en: 'No supplements added yet' },
  toManual: { zh: '切换到手动模式', en: 'Switch to manual mode' },
  checked: { zh: '已打卡', en: 'Checked in' },
  unchecked: { zh: '打卡', en: 'Check in' },
  rowHint: { zh: '点击行即可切换打卡状态', en: 'Tap a row to check it in or out' },

  // Page
  title: { zh: '补充剂管理', en: 'Supplement Management' },
  mySupplements: { zh: '我的补充剂', en: 'My Supplements' },
  emptyTitle: { zh: '还没有添加补充剂', en: 'No supplements added yet' },
  emptySubtitle: { zh: '点击下方按钮开始添加', en: 'Tap the button below to start adding' },
  add: { zh: '拍照添加补充剂', en: 'Scan to Add Supplement' },
  withMeal: { zh: '{slot}(随餐)', en: '{slot} (with meal)' },
  dose: { zh: '每次{dosage}', en: '{dosage} per dose' },
  rescan: { zh: '重新扫描{name}的标签', en: 'Scan the label of {name}' },
  remove: { zh: '删除{name}', en: 'Remove {name}' },
  chooseFrequency: { zh: '选择服用频率', en: 'Select frequency' },
  editDose: {
    zh: '修改每次剂量（如 1粒、500mg、2000IU）',
    en: 'Edit dosage per dose (e.g. 1 capsule, 500mg, 2000IU)',
  },
  confirmDose: { zh: '确认', en: 'Confirm' },
  delete: { zh: '删除', en: 'Delete' },
  deleteConfirm: {
    zh: '确定要删除这个补充剂吗？',
    en: 'Are you sure you want to remove this supplement?',
  },
  nutrientsFromLabel: {
    zh: '以上数据来自您拍摄的补充剂标签的扫描结果，可能因拍摄角度和 AI 识别精度而存在误差。',
    en: 'These amounts come from the scan of the label you photographed, and may be inaccurate because of the angle of the photo and the precision of the AI.',
  },
  noNutrients: {
    zh: '识别到的营养素不在 Zuruvuz 的记录范围内：您可以为它打卡，但它的营养素不会计入 AI 饮食评价和 AI 补充剂评价。',
    en: 'The recognized nutrients lie outside what Zuruvuz records: you can check this supplement in, but its nutrients feed neither the AI dietary evaluation nor the AI supplement review.',
  },

  // Label scan
  scan: { zh: '扫描补充剂标签', en: 'Scan a supplement label' },
  scanGuide: { zh: '扫描指引', en: 'SCAN GUIDE' },
  hintTitle: { zh: '对准 Supplement Facts 营养成分表', en: 'Align the Supplement Facts label' },
  hintSubtitle: {
    zh: '确保整个表格在框内清晰可见（包括 Serving Size、Amount Per Serving 和所有营养成分）',
    en: 'Keep the entire table in frame (Serving Size, Amount Per Serving, and all nutrients)',
  },
  gallery: { zh: '相册', en: 'Gallery' },
  takePhoto: { zh: '拍照', en: 'Take photo' },
  photoNote: {
    zh: '拍摄角度、光线和取景可能影响识别成功率以及补充剂成分数据的准确性。',
    en: 'Angle, lighting and framing may affect whether the label is recognized and how accurate its data are.',
  },
  scanning: { zh: '正在识别标签…', en: 'Scanning label…' },
  errorRecognize: {
    zh: '识别失败，请重试或选择更清晰的照片',
    en: 'Recognition failed — retry or pick a clearer photo',
  },
  errorCamera: { zh: '相机权限未授予', en: 'Camera permission denied' },
  noCamera: { zh: '相机不可用', en: 'The camera is not available' },
  errorImage: { zh: '图片处理失败', en: 'Image processing failed' },

  // What comes of a scan
  labelServing: { zh: '标签 Serving Size: {serving}', en: 'Label Serving Size: {serving}' },
  noMapped: { zh: '此补充剂无 49 项营养素映射', en: 'No mapped nutrients' },
  plansAgree: { zh: '✓ AI 与产品建议一致', en: '✓ AI & Product Agree' },
  plansAgreeHint: { zh: '基于标签 + 营养学共识', en: 'Based on label + nutrition science' },
  aiPlan: { zh: '🧠 AI 营养学推荐', en: '🧠 AI Recommended' },
  aiPlanHint: { zh: '基于营养学最佳实践', en: 'Based on nutrition best practice' },
  productPlan: { zh: '📋 产品标签推荐', en: '📋 Product Label' },
  productPlanHint: { zh: '严格按标签说明', en: 'Strictly per label directions' },
  planDose: { zh: '📦 每次: {dose}', en: '📦 Dose: {dose}' },
  planFrequency: { zh: '🔁 频次: {frequency}', en: '🔁 Frequency: {frequency}' },
  planSlots: { zh: '⏰ 时段: {slots}', en: '⏰ When: {slots}' },
  planWithMeal: { zh: '🍽 随餐服用', en: '🍽 With meal' },
  usePlan: { zh: '使用此方案', en: 'Use This' },
  recognized: { zh: '识别成功', en: 'Recognized' },
  updated: { zh: '已更新 {n} 项营养', en: 'Updated {n} nutrient(s)' },
  updatedWithMeal: { zh: '随餐', en: 'with meal' },
  updateFailed: { zh: '更新失败', en: 'Update failed' },
  updateFailedHint: { zh: '请检查网络后重新扫描。', en: 'Please check your connection and scan again.' },

  // AI review
  reviewTitle: { zh: 'AI 补充剂评价', en: 'AI Supplement Review' },
  refreshHint: { zh: '刷新 →', en: 'refresh →' },
  refreshAdvice: { zh: '刷新方案', en: 'Refresh Plan' },
  reviewing: {
    zh: 'AI 补充剂建议正在评估中，亲稍候片刻…',
    en: 'AI is computing your supplement advice — hang tight…',
  },
  secondsLeft: { zh: '约 {n} 秒…', en: '~{n}s remaining…' },
  noReview: {
    zh: '点击"刷新方案"获取基于您营养数据的 AI 个性化补充剂建议',
    en: 'Tap "Refresh Plan" to get AI-personalized supplement advice based on your nutrition data',
  },
  synthesis: { zh: '整 体 点 评', en: 'SYNTHESIS' },
  notMedical: {
    zh: '本建议基于 AI 大语言模型分析得出，不作为医疗建议。',
    en: 'This advice is generated by an AI language model and does not constitute medical advice.',
  },
  aiEmpty: {
    zh: '点击刷新获取基于您营养数据的个性化建议',
    en: 'Tap refresh to get personalized advice based on your nutrition data',
  },
  takeWithMeal: { zh: '随餐服用', en: 'Take with meal' },
  actionKeep: { zh: '建议继续', en: 'Keep' },
  actionAdjust: { zh: '建议调整', en: 'Adjust' },
  actionAdd: { zh: '建议新增', en: 'Suggested' },
  actionRemove: { zh: '建议移除', en: 'Remove' },
  disclaimerEyebrow: { zh: '合规说明', en: 'COMPLIANCE NOTE' },
  disclaimerTitle: { zh: 'AI 建议免责声明', en: 'AI Advisory Disclaimer' },
  disclaimerBody: {
    zh: 'AI 补充剂建议不构成医疗建议。',
    en: 'AI supplement advice does not constitute medical guidance.',
  },
  disclaimerSub: {
    zh: '大语言模型可能因训练数据的特点而带有偏差。在按任何建议行动之前，请咨询合格的医生或注册营养师。',
    en: 'Large language models may carry biases from the specifics of their training data. Please consult a qualified physician or registered dietitian before acting on any recommendation.',
  },
  disclaimerCta: { zh: '我已知晓', en: 'I Understand' },
  ravoDeepAnalysis: { zh: '与 Ravo 深入讨论', en: 'Discuss this deeper with Ravo' },
  ravoDisclaimer: {
    zh: '本功能基于您记录的营养数据，"RAVO AI营养师™"是 AI 助手，并非持证营养师，不提供医疗建议。',
    en: 'This feature rests on your recorded nutrition data, and the "RAVO AI Nutritionist™" is an AI assistant, not a licensed nutritionist, and gives no medical advice.',
  },
};

/** The reminder page names the parts of the day in its own way. */
export const reminderSlots = {
  midnight: { zh: '午夜', en: 'Midnight' },
  dawn: { zh: '凌晨', en: 'Before dawn' },
  morning: { zh: '早晨', en: 'Morning' },
  forenoon: { zh: '上午', en: 'Late morning' },
  noon: { zh: '中午', en: 'Noon' },
  afternoon: { zh: '下午', en: 'Afternoon' },
  evening: { zh: '傍晚', en: 'Early evening' },
  night: { zh: '晚上', en: 'Evening' },
  before_bed: { zh: '睡前', en: 'Bedtime' },
};
