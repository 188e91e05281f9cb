/**
 * Chart wording in both languages; names in braces are placeholders for values.
 */
export const texts = {
  trendRange: { zh: '显示的记录数', en: 'Records shown' },
  chartSummary: {
    zh: '{count} 个数值，最低 {low}，最高 {high}，最近 {last}',
    en: '{count} values, lowest {low}, highest {high}, latest {last}',
  },
};
