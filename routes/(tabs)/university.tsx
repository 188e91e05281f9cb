export { UniversityScreen as default } from '@/components/articles/UniversityScreen';
