import { signal } from '@preact/signals';
import type { ComponentType } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../core/app';
import { isOnline } from '../core/offline/connection';
import { insist } from '../core/waiting/insist';
import { reloadHere } from '../navigation/NavigationHelper';
import { OpeningPage } from '../ui/pages/Pages';

/** A component whose script loads when it is first drawn, or earlier with `preload`. A page has its bar until then. */
export function lazily<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  const loaded = signal<ComponentType<Props> | null>(null);
  let loading: Promise<void> | undefined;

  async function startLoading() {
    try {
      loaded.value = await load();
    } catch (error) {
      loading = undefined;
      throw error;
    }
  }

  function preload() {
    loading ??= startLoading();
    return loading;
  }

  function Lazily(props: Props) {
    useEffect(() => void insist(preload), []);
    const Component = loaded.value;
    return Component ? <Component {...props} /> : <AwaitedPage />;
  }

  return Object.assign(Lazily, { preload });
}

const SILENCE_MS = 10_000;

/** Whether the app's files have stopped arriving. On slow Wi-Fi a page may have to wait for many of them. */
function useSilence() {
  const [isSilent, setSilent] = useState(false);
  useEffect(() => {
    let timer = setTimeout(setSilent, SILENCE_MS, true);
    const arrivals = new PerformanceObserver((arrived) => {
      if (!arrived.getEntries().some(({ name }) => name.includes('/assets/'))) return;
      clearTimeout(timer);
      timer = setTimeout(setSilent, SILENCE_MS, true);
      setSilent(false);
    });
    arrivals.observe({ type: 'resource' });
    return () => {
      clearTimeout(timer);
      arrivals.disconnect();
    };
  }, []);
  return isSilent;
}

/** A script that fails is asked for again by itself. One that hangs comes only with a new start. */
function AwaitedPage() {
  const isSilent = useSilence();
  if (!isOnline()) {
    return (
      <OpeningPage>{getMessage('ListComesWhenOnline', 'This will be here as soon as you are online.')}</OpeningPage>
    );
  }
  if (!isSilent) return <OpeningPage>{getMessage('Loading', 'Loading')}</OpeningPage>;
  return (
    <OpeningPage>
      <p>{getMessage('TakesLongerThanUsual', 'This takes longer than usual')}</p>
      <button type="button" class="nicButtonMinor" onClick={reloadHere}>
        {getMessage('TryAgain', 'Try again')}
      </button>
    </OpeningPage>
  );
}
