import { spawn } from 'node:child_process';
import { installPackages, run } from './install.mjs';

const options = process.argv.slice(2);

installPackages();
if (!options.includes('--dev')) run('npx', ['vite', 'build', '--mode', 'demo', '--logLevel', 'warn']);

const platform = spawn(process.execPath, ['--import', 'tsx', 'platform/main.ts', ...options], { stdio: 'inherit' });
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => platform.kill(signal));
platform.on('exit', (code) => process.exit(code ?? 1));
