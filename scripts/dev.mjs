// npm run dev: the app with hot reload; its development server passes the backend's paths on.
import { spawn } from 'node:child_process';
import { copySqlite } from './project/buildWebApp.mjs';
import { installPackages } from './project/installPackages.mjs';

await installPackages();
copySqlite();

const backendPort = process.env.API_PORT ?? '4100';
const run = (args, env) =>
  spawn(process.execPath, args, { stdio: 'inherit', env: { ...process.env, EXPO_NO_TELEMETRY: '1', ...env } });

const running = [
  run(['--watch', '--watch-preserve-output', '--import', 'tsx', 'backend/main.ts'], { PORT: backendPort }),
  run(['node_modules/expo/bin/cli', 'start', '--web', '--offline', ...process.argv.slice(2)], {
    API_PORT: backendPort,
    BROWSER: 'none', // where none can be opened, the server would end
  }),
];
const stop = () => {
  for (const child of running) child.kill();
};
for (const child of running)
  child.on('exit', (code) => {
    process.exitCode ||= code ?? 0;
    stop();
  });
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);
