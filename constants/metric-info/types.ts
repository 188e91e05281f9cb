/** Where a nutrient's default target comes from, and how and for whom it differs. */
export interface MetricInfo {
  sourceZh: string;
  sourceEn: string;
  variesZh: string;
  variesEn: string;
}
