/** Where a link leads that names no screen. The gate takes everybody on from here. */
export const UnknownRoute = () => null;
