/** The water page's own blue. White words on it need the darker one. */
export const WATER_BLUE = '#3b82f6';
export const WATER_FILL = '#2563eb';
