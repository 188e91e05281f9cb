/*
 * Keeps scheduled reminders as records in the phone's memory and answers the notification calls
 * from them. Scheduling checks the trigger's numbers and then writes a record; listing and
 * cancelling work on the same object. If the launch names a notification, its record is looked up
 * once, when the modules are made, and served as the last response. Permission calls are passed on
 * to the shared permissions.
 */
import type { Data } from '@/e2e/phone/views/tree';

import { quiet } from '../module';
import type { MakeModules } from './index';

const PERMISSION = 'android.permission.POST_NOTIFICATIONS';

/** The numbers that each kind of trigger needs. */
const TRIGGERS: Record<string, string[]> = {
  timeInterval: ['seconds'],
  date: ['timestamp'],
  daily: ['hour', 'minute'],
  weekly: ['weekday', 'hour', 'minute'],
  monthly: ['day', 'hour', 'minute'],
  yearly: ['day', 'month', 'hour', 'minute'],
};

interface Content {
  title?: string;
  body?: string;
  data?: Data;
}

/** expo-notifications. No reminder appears by itself: journeys tap a scheduled one without waiting for its time. */
export const notifications: MakeModules = ({ phone, permissions, launch }) => {
  const { reminders } = phone.memory;

  function tapped(title: RegExp) {
    // The title is matched against the stored records, so the reminder must have been scheduled
    // before this launch. With several matches, the first in the order of the object's keys is
    // taken.
    const request = Object.values(reminders).find(({ content }) => title.test(content.title));
    if (!request) throw new Error(`No reminder is called ${title}`);
    return {
      actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
      notification: { date: Date.now(), request },
    };
  }
  // Worked out once, so a reminder that is cancelled later still stays in the response. A launch
  // without a notification gives null.
  const response = launch.notification ? tapped(launch.notification) : null;

  return {
    ExpoNotificationPermissionsModule: {
      functions: {
        getPermissionsAsync: () => permissions.stateOf(PERMISSION),
        requestPermissionsAsync: () => permissions.request(PERMISSION),
      },
    },
    ExpoNotificationChannelManager: {
      functions: { setNotificationChannelAsync: (id: string, channel: Data) => ({ ...channel, id }) },
    },
    ExpoNotificationScheduler: {
      functions: {
        getAllScheduledNotificationsAsync: () => Object.values(reminders),
        scheduleNotificationAsync(identifier: string, content: Content, trigger: Data & { type: string }) {
          const numbers = TRIGGERS[trigger.type];
          // An unknown type has no list, and the negated undefined leads to the same error as a
          // missing number. For example, a weekly trigger with weekday 2 and hour 8 but no minute
          // is refused. Only the type of a value is checked, not its range.
          if (!numbers?.every((name) => typeof trigger[name] === 'number')) {
            throw new Error(`Invalid value(s) provided for ${trigger.type} trigger.`);
          }
          const { title = '', body = null, data = {} } = content;
          // Scheduling under an identifier that is already in use replaces the earlier reminder.
          reminders[identifier] = {
            identifier,
            content: { title, body, data, dataString: JSON.stringify(data) },
            trigger,
          };
          return identifier;
        },
        cancelScheduledNotificationAsync: (identifier: string) => void delete reminders[identifier],
        cancelAllScheduledNotificationsAsync() {
          // The keys are deleted one by one because the object itself belongs to the phone's
          // memory, which has to see the change.
          for (const identifier of Object.keys(reminders)) delete reminders[identifier];
        },
      },
    },
    ExpoNotificationPresenter: {
      functions: quiet({ getPresentedNotificationsAsync: () => [] }),
    },
    ExpoNotificationsEmitter: {
      functions: quiet({ getLastNotificationResponse: () => response }),
    },
    ExpoBadgeModule: { functions: { setBadgeCountAsync: () => true } },
    NotificationsServerRegistrationModule: { functions: { getRegistrationInfoAsync: () => null } },
    ExpoPushTokenManager: {
      functions: {
        getDevicePushTokenAsync() {
          throw new Error('Default FirebaseApp is not initialized in this process');
        },
      },
    },
  };
};
