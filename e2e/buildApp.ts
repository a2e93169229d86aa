import { run } from '../scripts/install.mjs';

/** Before the first journey. Other tests need no built app. */
export default () => {
  const inProduction = { NODE_ENV: 'production' }; // not the tests' own
  run('npx', ['vite', 'build', '--mode', 'demo', '--logLevel', 'warn'], inProduction);
};
