import { Redirect } from 'expo-router';

const Nothing = () => <Redirect href="/" />;

// The bundler drops the branch that is not taken, so a production build carries nothing of the page.
export default __DEV__ || process.env.EXPO_PUBLIC_DEV_PAGES === '1'
  ? // eslint-disable-next-line @typescript-eslint/no-require-imports -- an import cannot be left out
    (require('@/components/dev/ViewsPage') as typeof import('@/components/dev/ViewsPage')).ViewsPage
  : Nothing;
