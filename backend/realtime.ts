import type { Backend, Upgrade } from './contract';

export const realtime = (_backend: Backend): Upgrade => {
  return (_req, socket) => void socket.end('HTTP/1.1 501 Not Implemented\r\nConnection: close\r\n\r\n');
};
