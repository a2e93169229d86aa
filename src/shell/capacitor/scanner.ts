import type { Scanner } from '../Device';

const CANCELLED = 'OS-PLUG-BARC-0006';

export const scanner: Scanner = {
  async scan(hint) {
    const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner');
    try {
      const { ScanResult } = await CapacitorBarcodeScanner.scanBarcode({
        hint: CapacitorBarcodeScannerTypeHint.ALL,
        scanInstructions: hint,
      });
      return ScanResult;
    } catch (error) {
      if (Object(error).code === CANCELLED) return '';
      throw error;
    }
  },
};
