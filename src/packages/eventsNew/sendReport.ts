/*
 * Sends a report and tells the user of a failure. A rejected request is logged and becomes
 * undefined, which `tellFailure` words as a network error.
 */
import type { ApiResponse } from '@/core/request'
import { EventAPI } from '@/packages/events/EventAPI'
import { textOf } from '@/platform/lock'
import { toast } from '@/platform/messages'
import type { DailyReport } from './offlineQueue'

/** The server's answer, if there was one. */
export const sendReport = (request: DailyReport) => EventAPI.reportFlow(request).catch(fault => void console.warn('事件上报失败', fault))

export const tellFailure = (answer?: ApiResponse) => toast(answer ? textOf(answer, '上报失败') : '网络异常')
