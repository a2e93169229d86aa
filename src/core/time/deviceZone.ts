import { computed } from '@preact/signals';
import { nowInSteps } from './now';

/** A traveller's device changes its zone while the app is open. No browser tells of it, so it is looked up as time goes on. */
const zone = computed(() => {
  nowInSteps();
  return Intl.DateTimeFormat().resolvedOptions().timeZone;
});

/** What is drawn or computed after this call is drawn or computed anew in another zone. */
export const followDeviceZone = () => void zone.value;
