import { signal } from '@preact/signals';
import type { ComponentType } from 'preact';
import { useEffect } from 'preact/hooks';
import { getMessage } from '../core/app';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { OpeningPage } from '../ui/pages/Pages';

const RETRY_MS = 5000;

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

  /** Says once that it failed, and goes on trying: the network may be back in a moment. */
  function show(isRetry = false) {
    preload().catch((error) => {
      setTimeout(show, RETRY_MS, true);
      if (isRetry) return;
      logFailure('Loading a screen', error);
      MessageBox.alert(getMessage('Error', 'Error'), getMessage('UnableToLoadData', 'Unable to load data'));
    });
  }

  function Lazily(props: Props) {
    useEffect(() => show(), []);
    const Component = loaded.value;
    return Component ? <Component {...props} /> : <OpeningPage />;
  }

  return Object.assign(Lazily, { preload });
}
