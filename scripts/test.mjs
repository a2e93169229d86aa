/*
 * Installs packages and browsers, then lints and runs the tests, handing its own arguments to
 * Vitest.
 */
import { installChromium, installPackages, installWebKit, run } from './install.mjs';

installPackages();
installChromium();
installWebKit();
run('npm', ['run', 'lint']);
run('npx', ['vitest', 'run', ...process.argv.slice(2)]);
