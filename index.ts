// Sends the requests for the first screen before the router starts.
import './components/startup/first-requests';

import 'expo-router/entry';
