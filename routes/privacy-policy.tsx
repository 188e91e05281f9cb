export { PrivacyPolicyPage as default } from '@/components/legal/PrivacyPolicyPage';
