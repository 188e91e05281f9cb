/** What the closed card's first picture does without. One file brings it all. */
export { BackPicture } from '@/components/quick-record/BackPicture';
export { Pulse } from '@/components/quick-record/Pulse';
export { QuickRecordBody } from '@/components/quick-record/QuickRecordBody';
