// This file is loaded into Expo's process, so that it listens only on this machine. Expo would listen on every address
// and has no setting for that while it builds for a phone.
const { Server } = require('node:net');

const { listen } = Server.prototype;
Server.prototype.listen = function (port, host, ...rest) {
  if (typeof port !== 'number' || typeof host === 'string') return listen.call(this, port, host, ...rest);
  return listen.call(this, port, '127.0.0.1', ...(host === undefined ? [] : [host]), ...rest);
};
