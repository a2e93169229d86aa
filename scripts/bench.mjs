/*
 * Installs packages and Chromium, builds the demo, then runs the benches.
 */
import { installChromium, installPackages, run } from './install.mjs';

installPackages();
installChromium();
run('npx', ['vite', 'build', '--mode', 'demo', '--logLevel', 'warn']);
run('npx', ['tsx', 'scripts/bench.ts', ...process.argv.slice(2)]);
