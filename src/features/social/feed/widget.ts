import { settings } from '../../../core/settings';

declare global {
  interface Window {
    twttr?: { widgets?: { load(within: Element): unknown } };
  }
}

let loading: Promise<unknown> | undefined;

/** Lets the network's own script turn the embed code into its timeline. The build says where that is, not the code. */
export async function renderTimeline(within: Element) {
  if (!settings.TwitterWidgetUri) return;
  loading ??= new Promise((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { src: settings.TwitterWidgetUri, onload: resolve });
    script.onerror = () => {
      loading = undefined; // the next show tries again
      script.remove();
      reject(new Error('The script is out of reach'));
    };
    document.head.append(script);
  });
  await loading;
  window.twttr?.widgets?.load(within);
}
