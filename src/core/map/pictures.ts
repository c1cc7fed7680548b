import { staticAssetURL } from '@/core/assets'

/** The address of a picture that code, settings or server name: a whole address stands, a path lies beside the client. */
export const pictureURL = (path = '') => /^(https?:|data:|blob:|\/\/)/i.test(path) ? path : staticAssetURL(path.replace(/^(\.\.?\/)+/, ''))
