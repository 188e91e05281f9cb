/** The blue of the water page. `WATER_FILL` is the darker shade for surfaces with white text. */
export const WATER_BLUE = '#3b82f6';
export const WATER_FILL = '#2563eb';
