import { useShell } from './shell';

/**
 * Takes the device that this build is for. `VITE_Shell` names it: "capacitor" for the installed app,
 * "simulated" for a browser that plays a phone when its address asks for one, nothing for the browser.
 * The code for the other devices is left out of the build.
 */
export async function chooseShell() {
  if (import.meta.env.VITE_Shell === 'capacitor') {
    const { openCapacitorShell } = await import('./capacitor/capacitorShell');
    useShell(await openCapacitorShell());
  }
  if (import.meta.env.VITE_Shell === 'simulated') {
    const [, platform] = /[?&]phone=(Android|iOS)\b/.exec(location.search) ?? [];
    if (!platform) return;
    const { openPhone } = await import('./simulated/openPhone');
    useShell(await openPhone(platform as 'Android' | 'iOS'));
  }
}
