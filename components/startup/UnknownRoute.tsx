import { Redirect } from 'expo-router';

/** A link that leads nowhere leads home. */
export const UnknownRoute = () => <Redirect href="/" />;
