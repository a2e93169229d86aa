/*
 * Brings the packages up to date, then runs `make.ts` with the same arguments.
 */
import { installPackages, run } from './install.mjs';

installPackages();
run('npx', ['tsx', 'scripts/phone/make.ts', ...process.argv.slice(2)]);
