import { useRouter } from 'expo-router';

/** Returns to the previous page, or home when there is none because the page was opened from a link. */
export function useGoBack(): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace('/'));
}
