import type { ComponentChildren } from 'preact';
import { getMessage } from '../../core/app';
import { ImageViewer } from '../../ui/imageViewer/ImageViewer';
import { Page } from '../../ui/pages/Pages';

interface Props {
  title: string;
  imageSrc: string;
  errorImage?: string;
  /** At the end of the page's bar. */
  buttons?: ComponentChildren;
}

/** A page with one picture to look at closely: `card.stack.push(() => <ImagePage … />)`. */
export function ImagePage({ title, imageSrc, errorImage, buttons }: Props) {
  return (
    <Page title={title} buttons={buttons}>
      <ImageViewer
        imageSrc={imageSrc}
        alt={title}
        errorImage={errorImage}
        zoomInLabel={getMessage('ZoomIn', 'Zoom in')}
        zoomOutLabel={getMessage('ZoomOut', 'Zoom out')}
      />
    </Page>
  );
}
