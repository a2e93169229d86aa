import { installChromium, installPackages, run } from './install.mjs';

installPackages();
installChromium();
run('npm', ['run', 'lint']);
run('npx', ['vite', 'build', '--mode', 'demo', '--logLevel', 'warn']);
run('npx', ['vitest', 'run', ...process.argv.slice(2)]);
