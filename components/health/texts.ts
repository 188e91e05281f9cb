export const texts = {
  /** Read by screen readers in place of a hidden weight. */
  hidden: { zh: '已隐藏', en: 'hidden' },
  noData: { zh: '暂无数据', en: 'no data' },
  showWeight: { zh: '显示体重', en: 'Show weight' },
  hideWeight: { zh: '隐藏体重', en: 'Hide weight' },
};
