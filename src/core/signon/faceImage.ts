import { httpPost } from '@/core/request'
import { settings } from '@/settings'

/** Keeps the picture of a face check (its data without the data URL's head). */
export const saveFaceImage = (imageData: string, fileName: string, areaid: number | string = settings.plv.areaid) => httpPost('fileUtil/save', {
  paramList: [{ fileName: `${fileName}.png`, base64Code: imageData }],
  basePath: '/plv',
  childFilePath: '/face',
  areaid,
})
