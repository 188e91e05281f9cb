import { useEffect, useRef, useState } from 'react';

/** Time between closing one panel and opening another */
const CHANGE_MS = 120;

export type Panel = 'burned' | 'intake' | 'deficit' | 'history';

/** The card's panels. At most one of them is open. */
export function usePanels() {
  const [open, setOpen] = useState<Panel | null>(null);
  const coming = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(coming.current), []);

  const toggle = (panel: Panel) => {
    clearTimeout(coming.current);
    setOpen(open ? null : panel);
    if (open && open !== panel) coming.current = setTimeout(() => setOpen(panel), CHANGE_MS);
  };
  return { open, toggle };
}
