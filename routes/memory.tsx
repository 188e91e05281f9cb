export { MemoryScreen as default } from '@/components/memory/MemoryScreen';
