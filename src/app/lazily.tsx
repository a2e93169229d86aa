import { signal } from '@preact/signals';
import type { ComponentType } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../core/app';
import { isOnline } from '../core/offline/connection';
import { insist } from '../core/waiting/insist';
import { reloadPage } from '../ui/layers/browserBack';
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

const LATE_MS = 10_000;

/** A script that fails is asked for again by itself. One that hangs comes only with a new start. */
function AwaitedPage() {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setLate, LATE_MS, true);
    return () => clearTimeout(timer);
  }, []);

  if (!isOnline()) {
    return (
      <OpeningPage>{getMessage('ListComesWhenOnline', 'This will be here as soon as you are online.')}</OpeningPage>
    );
  }
  if (!isLate) return <OpeningPage>{getMessage('Loading', 'Loading')}</OpeningPage>;
  return (
    <OpeningPage>
      <p>{getMessage('TakesLongerThanUsual', 'This takes longer than usual')}</p>
      <button type="button" class="nicButtonMinor" onClick={() => reloadPage()}>
        {getMessage('TryAgain', 'Try again')}
      </button>
    </OpeningPage>
  );
}
