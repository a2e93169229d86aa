/*
 * Installs the packages, builds the demo app unless --dev asks for the sources to be followed,
 * then runs the platform as a child process and ends with its exit code.
 */
import { spawn } from 'node:child_process';
import { installPackages, run } from './install.mjs';

const inDevelopment = process.argv.includes('--dev');
const options = process.argv.slice(2).filter((option) => option !== '--dev');
const program = inDevelopment ? 'platform/dev/followSources.ts' : 'platform/main.ts';

installPackages();
if (!inDevelopment) run('npx', ['vite', 'build', '--mode', 'demo', '--logLevel', 'warn']);

const platform = spawn(process.execPath, ['--import', 'tsx', program, ...options], { stdio: 'inherit' });
// Passed on, so that stopping this script also stops the platform and the script waits for it to
// finish.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => platform.kill(signal));
// A process that was ended by a signal has null for a code, which counts as a failure here.
platform.on('exit', (code) => process.exit(code ?? 1));
