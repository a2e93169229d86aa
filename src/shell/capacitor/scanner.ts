/*
 * Scans one code with the phone's camera and answers its text, or the empty text after giving up.
 */
import type { Scanner } from '../Device';

const CANCELLED = 'OS-PLUG-BARC-0006';

export const scanner: Scanner = {
  async scan(hint, kinds) {
    // Loaded at the first scan, so that starting the app doesn't wait for the plugin's code.
    const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner');
    // The plugin looks for one kind or for all.
    const kind = kinds.length === 1 ? (kinds[0] as 'QR_CODE') : 'ALL';
    try {
      const { ScanResult } = await CapacitorBarcodeScanner.scanBarcode({
        hint: CapacitorBarcodeScannerTypeHint[kind],
        scanInstructions: hint,
      });
      return ScanResult;
    } catch (error) {
      if (Object(error).code === CANCELLED) return '';
      throw error;
    }
  },
};
