import { installChromium, installPackages, run } from './install.mjs';

installPackages();
installChromium();
run('npm', ['run', 'lint']);
run('npx', ['vitest', 'run', ...process.argv.slice(2)]);
