import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function ArticleDetailScreen() {
  return <EmptyScreen zh="文章" en="Article" />;
}
