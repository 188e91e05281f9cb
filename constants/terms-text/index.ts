export { MODAL_TERMS_EN } from './en';
export { MODAL_TERMS_ZH } from './zh';
