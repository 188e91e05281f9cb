import { useRouter } from 'expo-router';

/** Returns to the previous page. One that was opened from a link has none, so it leads home. */
export function useGoBack(): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace('/'));
}
