import { spawn } from 'node:child_process';
import { bundle } from './expo';

async function start() {
  console.log('Building the app for the browser (about a minute the first time) …');
  const { folder } = await bundle('web');

  // Further options go to the service as they are: npm start -- --port 8080 --sample large
  const service = spawn(
    process.execPath,
    ['--import', 'tsx', 'service/main.ts', '--web', folder, ...process.argv.slice(2)],
    { stdio: 'inherit' },
  );
  for (const signal of ['SIGINT', 'SIGTERM'] as const)
    process.on(signal, () => service.kill(signal));
  service.on('close', (code) => process.exit(code ?? 0));
}

start().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
