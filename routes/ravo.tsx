export { VoiceScreen as default } from '@/components/ravo/VoiceScreen';
