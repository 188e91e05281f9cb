export { ArticleDetailScreen as default } from '@/components/articles/ArticleDetailScreen';
