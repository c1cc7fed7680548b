import { readAnswer, type RowsPage } from '@/components/list/answer'
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import { ofKind } from './kinds'
import type { CameraDevice, CameraStreamInfo, CaptureRecord, PlaybackSegment } from './records'

type CameraId = CameraDevice['id']

/** The road cameras and those of construction sites. */
export const deviceApi = {
  getDevicePage: (query: PageQuery) => httpPost<Page<CameraDevice> | null>('road-open/openVideo/getDevicePage', query),
  getDeviceIdUrl: (query: { id: CameraId }) => httpGet<CameraStreamInfo | null>('road-open/openVideo/getDeviceIdUrl', query),
  closeVideo: (query: { openVideoId: CameraId }) => httpGet('road-open/unify/closeVideo', query),
  /** One step: 1 up, 2 down, 3 left, 4 right. */
  getDevicePtz: (command: { openVideoId: CameraId; direction: number }) => httpPost('road-open/unify/getDevicePtz', command),
  getPlaybackVideoList: (query: { openVideoId: CameraId; playbackTime: string }) =>
    httpGet<PlaybackSegment[] | null>('road-open/unify/getPlaybackVideoList', query),
  getGbPlaybackUrl: (query: { channel: string; deviceId: string; beginTime: string; endTime: string }) =>
    httpGet<string | null>('road-open/unify/getGbPlaybackUrl', query),
  /** The camera takes a snapshot. */
  getCaptureImage: (query: { openId: CameraId }) => httpGet('road-open/capture/getCaptureImage', query),

  /** The server knows no kinds of cameras, so a page may come back short or empty: `more` tells whether the server has further ones. */
  async getCapturePage(query: PageQuery, kind: number) {
    const answer = await httpPost<RowsPage<CaptureRecord> | null>('road-open/capture/getPage', query)
    const page = kind > 0 && readAnswer(answer, query)
    return page ? { ...answer, data: { ...answer.data, list: ofKind(page.rows, kind), more: page.more } } : answer
  },
}
