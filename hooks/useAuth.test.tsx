// @vitest-environment jsdom
import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';

import { AuthProvider, useAuthContext } from './useAuth';

// Rendered without a wrapper, so the context still holds its null default.
it('says who forgot the provider', () => {
  expect(() => renderHook(useAuthContext)).toThrow('useAuthContext must be used within AuthProvider');
});

it('starts without a stored session as signed out', async () => {
  const { result } = renderHook(useAuthContext, { wrapper: AuthProvider });
  // The session is looked up asynchronously, so the first render is still loading. Checking
  // isAuthenticated alone would not tell this state from signed out.
  expect(result.current.loading).toBe(true);
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current).toMatchObject({ isAuthenticated: false, session: null, profile: null });
});
