export { UnknownRoute as default } from '@/components/startup/UnknownRoute';
