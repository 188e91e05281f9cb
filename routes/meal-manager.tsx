export { MealManagerScreen as default } from '@/components/meals/MealManagerScreen';
