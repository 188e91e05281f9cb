const { mkdir, writeFile } = require('node:fs/promises');
const path = require('node:path');

const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const NAME = 'PrivacyPolicyActivity';

/**
 * The system opens this activity without an address, but the router reacts to addresses only. So the activity opens the
 * app with the address of the privacy policy.
 */
const activity = ({ scheme, android }) => `package ${android.package}

import android.app.Activity
import android.content.Intent
import android.net.Uri
import android.os.Bundle

class ${NAME} : Activity() {
  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    val page = Uri.parse("${scheme}://privacy-policy")
    startActivity(Intent(Intent.ACTION_VIEW, page, this, MainActivity::class.java))
    finish()
  }
}
`;

const withActivity = (config) =>
  withDangerousMod(config, [
    'android',
    async (config) => {
      const folders = ['app', 'src', 'main', 'java', ...config.android.package.split('.')];
      const folder = path.join(config.modRequest.platformProjectRoot, ...folders);
      await mkdir(folder, { recursive: true });
      await writeFile(path.join(folder, `${NAME}.kt`), activity(config));
      return config;
    },
  ]);

const named = (name) => ({ $: { 'android:name': name } });

const withManifest = (config) =>
  withAndroidManifest(config, (config) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(config.modResults);
    const add = (kind, attributes, filter) => {
      const others = (application[kind] ?? []).filter(
        ({ $ }) => $['android:name'] !== attributes['android:name'],
      );
      application[kind] = [...others, { $: attributes, 'intent-filter': [filter] }];
    };
    // Android 13 and older
    add(
      'activity',
      {
        'android:name': `.${NAME}`,
        'android:exported': 'true',
        'android:theme': '@android:style/Theme.NoDisplay',
      },
      { action: [named('androidx.health.ACTION_SHOW_PERMISSIONS_RATIONALE')] },
    );
    // Android 14 and newer
    add(
      'activity-alias',
      {
        'android:name': 'ViewPermissionUsageActivity',
        'android:exported': 'true',
        'android:targetActivity': `.${NAME}`,
        'android:permission': 'android.permission.START_VIEW_PERMISSION_USAGE',
      },
      {
        action: [named('android.intent.action.VIEW_PERMISSION_USAGE')],
        category: [named('android.intent.category.HEALTH_PERMISSIONS')],
      },
    );
    return config;
  });

/**
 * Opens the privacy policy for users who ask for it on Android's page of health permissions. Replaces the plugin of
 * `react-native-health-connect`, which opens the app's start page instead.
 */
module.exports = (config) => withManifest(withActivity(config));
