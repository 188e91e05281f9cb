// What the first screen shows is on its way while the router still starts.
import './components/startup/first-requests';

import 'expo-router/entry';
