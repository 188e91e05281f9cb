/** The parts that home's collapsed cards do not need for their first rendering. They are loaded together. */
export { BackPicture } from '@/components/home/BackPicture';
export { Pulse } from '@/components/home/Pulse';
export { QuickRecordBody } from '@/components/quick-record/QuickRecordBody';
export { CheckInBody } from '@/components/supplements/CheckInBody';
