export { JoggingPage as default } from '@/components/jogging/JoggingPage';
