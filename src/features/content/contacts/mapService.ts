/// <reference types="google.maps" />

import { settings } from '../../../core/settings';
import { endsInTime } from '../../../core/waiting/patience';

/** All that the app asks of the map service. */

const LOAD_TIMEOUT_MS = 10_000;
const STREET_ZOOM = 18;

let loading: Promise<void> | undefined;

/** A page can hold the service only once: the key that loaded it serves every map. */
export async function loadMapService(key: string | null | undefined) {
  loading ??= addScript(key || settings.MapServiceKey).catch((error) => {
    loading = undefined;
    throw error;
  });
  const script = loading;
  if (!(await endsInTime(script, LOAD_TIMEOUT_MS))) throw new Error('Timed out');
  await script;
}

function addScript(key: string) {
  const script = document.createElement('script');
  script.src = `${settings.MapServiceUri}/maps/api/js?key=${encodeURIComponent(key)}`;
  return new Promise<void>((resolve, reject) => {
    script.onload = () => ('google' in window ? resolve() : reject(new Error('The script brought no map')));
    script.onerror = () => reject(new Error('No connection'));
    document.head.append(script);
  }).finally(() => script.remove());
}

/** Fills the element with a map, and marks the postal address on it if the service finds it. */
export function drawMap(element: HTMLElement, address: string) {
  const map = new google.maps.Map(element, {
    center: { lat: 0, lng: 0 },
    zoom: STREET_ZOOM,
    zoomControl: true,
    panControl: true,
    rotateControl: true,
    mapTypeControl: true,
    streetViewControl: false,
  });
  new google.maps.Geocoder().geocode({ address }, (results, status) => {
    const position = status === 'OK' && results?.[0]?.geometry.location;
    if (!position) return;
    new google.maps.Marker({ map, position, title: address, draggable: false, animation: google.maps.Animation.DROP });
    map.setCenter(position);
  });
}
