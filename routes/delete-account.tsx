export { DeleteAccountScreen as default } from '@/components/auth/DeleteAccountScreen';
