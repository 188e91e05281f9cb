/** Texts of the track tab that are not in the string table. */
export const texts = {
  calendar: { zh: '选择日期', en: 'Choose a day' },
  pages: { zh: '追踪内容', en: 'What to track' },
};
