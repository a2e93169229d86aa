/** Which part of a picture is kept. All measures are the picture's own pixels. */

export interface Size {
  width: number;
  height: number;
}

export interface Crop extends Size {
  x: number;
  y: number;
}

export interface Shape {
  /** Width by height. */
  ratio: number;
  smallestWidth: number;
}

export const SQUARE: Shape = { ratio: 1, smallestWidth: 300 };
export const PASSPORT: Shape = { ratio: 7 / 9, smallestWidth: 300 };

const between = (least: number, value: number, most: number) => Math.min(Math.max(least, value), most);

/** The nearest crop of this shape that lies inside the picture. A picture that is too small is taken as it is. */
export function fitted({ x, y, width: wanted }: Omit<Crop, 'height'>, picture: Size, shape: Shape): Crop {
  const widest = Math.min(picture.width, picture.height * shape.ratio);
  const width = between(shape.smallestWidth, wanted, widest);
  const height = Math.min(width / shape.ratio, picture.height);
  return { x: between(0, x, picture.width - width), y: between(0, y, picture.height - height), width, height };
}

/** As large as it can be, from the top left corner. */
export const firstCrop = (picture: Size, shape: Shape) => fitted({ x: 0, y: 0, width: picture.width }, picture, shape);

export const edgesOf = ({ x, y, width, height }: Crop) => ({
  X1: Math.trunc(x),
  X2: Math.trunc(x + width),
  Y1: Math.trunc(y),
  Y2: Math.trunc(y + height),
});
