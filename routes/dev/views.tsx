import { Redirect } from 'expo-router';

import { lazyPage } from '@/components/startup/lazyPage';

const Nothing = () => <Redirect href="/" />;

// The bundler drops the branch that is not taken, so a production build contains no code of the page.
export default __DEV__ || process.env.EXPO_PUBLIC_DEV_PAGES === '1'
  ? lazyPage(async () => (await import('@/components/dev/ViewsPage')).ViewsPage)
  : Nothing;
