/** Screen readers choose their voice by it, browsers the glyphs that Chinese and Japanese write differently. */
export function setPageLanguage(language: string): void {
  document.documentElement.lang = language === 'zh' ? 'zh-CN' : language;
}
