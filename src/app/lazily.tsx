import { signal } from '@preact/signals';
import type { ComponentType } from 'preact';
import { useEffect } from 'preact/hooks';
import { getMessage } from '../core/app';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';

/** A component whose script loads when it is first drawn, or earlier with `preload`. */
export function lazily<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  const loaded = signal<ComponentType<Props> | null>(null);
  let loading: Promise<void> | undefined;

  function preload() {
    loading ??= load().then((component) => {
      loaded.value = component;
    });
    return loading;
  }

  function Lazily(props: Props) {
    useEffect(() => {
      preload().catch((error) => {
        loading = undefined;
        logFailure('Loading a screen', error);
        MessageBox.alert(getMessage('Error', 'Error'), getMessage('UnableToLoadData', 'Unable to load data'));
      });
    }, []);
    const Component = loaded.value;
    return Component && <Component {...props} />;
  }

  return Object.assign(Lazily, { preload });
}
