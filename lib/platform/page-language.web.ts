/**
 * The page's language decides which voice a screen reader uses, and whether Chinese characters have their Chinese or
 * Japanese form.
 */
export function setPageLanguage(language: string): void {
  document.documentElement.lang = language === 'zh' ? 'zh-CN' : language;
}
