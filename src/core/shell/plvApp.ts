type Answered = [ok: (answer: any) => void, fail: (fault: any) => void]

/** What the client asks of the script object of the plv host. Outside the host there is none, and every call throws. */
export interface PlvApp {
  link: { publicMethod(params: { methodCode: string } & Record<string, unknown>, ...answered: Answered): void }
  phone: { dial(number: string): void }
  barcode: { scan(params: { useAlbum: boolean }, ...answered: Answered): void }
  showPDF(params: { isSign: boolean; fileUrl: string; fileData: string; fileName?: string }): void
  goOpenNewPageOrExit(params: { exit: number; closePrepage: boolean; url: string }): void
  getMapNavigator(params: { dlat: number | string; dlon: number | string; dname?: string }): void
  getLocation(...answered: Answered): void
  back(): void
}

declare global {
  const plvApp: PlvApp
}
