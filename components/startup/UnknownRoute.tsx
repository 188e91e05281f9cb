/** The route of links that name no screen. `AuthGate` redirects the user from here at once. */
export const UnknownRoute = () => null;
