/** What the clinic's views say that the string table lacks. */
export const texts = {
  openCard: { zh: '{name}，查看名片', en: '{name}, show card' },
};
