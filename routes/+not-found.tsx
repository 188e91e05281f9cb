// In the browser each route is a script of its own, except what two of them import: that comes with the first script.
// Every start needs these three, and React would hold back the app for 0.3 s if they came later.
import '@/routes/_layout';
import '@/routes/(tabs)/_layout';
import '@/routes/(tabs)/index';

export { UnknownRoute as default } from '@/components/startup/UnknownRoute';
