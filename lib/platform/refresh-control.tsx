/** The pull control of a scroll view: `<ScrollView refreshControl={<RefreshControl … />}>`. */
export { RefreshControl } from 'react-native';
