import { type ReactNode, useState } from 'react';

/** Mounts a sheet when it is first opened, and keeps it mounted so that it can slide out when it closes. */
export function OnceOpened({ open, children }: { open: boolean; children: ReactNode }) {
  const [opened, setOpened] = useState(open);
  if (open && !opened) setOpened(true);
  return opened && children;
}
