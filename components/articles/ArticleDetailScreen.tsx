import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function ArticleDetailScreen() {
  return <EmptyScreen title="Article" />;
}
