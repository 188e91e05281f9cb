/** What home's closed cards do without in the first picture. One file brings it all. */
export { BackPicture } from '@/components/home/BackPicture';
export { Pulse } from '@/components/home/Pulse';
export { QuickRecordBody } from '@/components/quick-record/QuickRecordBody';
export { CheckInBody } from '@/components/supplements/CheckInBody';
