/*
 * Scripts delays and failures for coming calls. Commands add faults to the list in `backend`, and
 * each call that meets one uses up one of its `times`.
 */
import { wait } from '@/lib/utils/wait';
import type { Backend, Call, Fault, Registry } from '../contract';
import { sendJson } from '../http';

/**
 * A condition that is left out matches every call, so a fault with none of them hits the next
 * call, whatever it is.
 */
const matches = (fault: Fault, call: Call, address: string) =>
  (!fault.method || fault.method.toUpperCase() === call.method) &&
  (!fault.path || address.includes(fault.path)) &&
  (!fault.user || fault.user === call.caller.userId);

/** Applies the first fault that matches the call. True when the call has been answered or ended by it. */
export async function meetFault(backend: Backend, call: Call, address: string): Promise<boolean> {
  const fault = backend.faults.find((one) => matches(one, call, address));
  if (!fault) return false;
  // Counted before the wait, so calls that arrive during the delay can't use the same turn again.
  fault.times -= 1;
  if (fault.times <= 0) backend.faults.splice(backend.faults.indexOf(fault), 1);
  if (fault.delayMs) await wait(fault.delayMs);
  if (fault.lost) {
    // The handler still does its work; the connection ends only when it starts to answer.
    call.res.writeHead = () => {
      call.raw.socket.destroy();
      return call.res;
    };
  }
  if (fault.cut) call.raw.socket.destroy();
  else if (fault.status) sendJson(call.res, fault.status, fault.body ?? { message: 'scripted fault' });
  // After a mere delay, or with `lost` alone, this is false and the call goes on to its handler.
  return Boolean(fault.cut || fault.status);
}

export const faultCommands: Registry = (backend) => ({
  'POST faults': async (call) => {
    const fault = await call.json<Partial<Fault>>();
    backend.faults.push({ ...fault, times: fault.times ?? 1 });
    sendJson(call.res, 200, { ok: true });
  },
  'DELETE faults': async (call) => {
    backend.faults.length = 0;
    sendJson(call.res, 200, { ok: true });
  },
});
