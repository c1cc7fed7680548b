/*
 * Keeps the media of one damage form and turns them into the pairs of stored paths and new files
 * that are saved. `show` fills it from a record and `read` collects it for sending. New voice
 * notes live in the recording cell, which must therefore be mounted when `read` runs.
 */
import { shallowRef, type Ref } from 'vue'
import { pathsOf } from '@/components/media/entries'
import type RecordingCell from '@/components/media/RecordingCell.vue'
import { useMediaStrip } from '@/components/media/useMediaStrip'
import { getBase64Payload, joinRemotePaths, splitFileUrls } from '@/core/text/PathUtil'
import type { DamageMedia, DamageRecord } from './records'

/** The photos, videos and voice notes of a damage: the stored ones that stay, and the new ones. */
export function useDamageMedia(recordings: Readonly<Ref<InstanceType<typeof RecordingCell> | null>>) {
  const photos = useMediaStrip({ compress: true })
  const videos = useMediaStrip({ kind: 'video' })
  const soundUrls = shallowRef<string[]>([])

  function show({ sceneImages, sceneVideos, sceneVoices }: DamageRecord) {
    photos.set(splitFileUrls(sceneImages))
    videos.set(splitFileUrls(sceneVideos))
    soundUrls.value = pathsOf(sceneVoices)
  }

  async function read(): Promise<DamageMedia> {
    const voices = recordings.value!
    // Ends a recording that is still running and waits for its sound; read earlier, the lists
    // below would lack it.
    await voices.finish()
    return {
      sceneImages: joinRemotePaths(photos.kept()),
      sceneVideos: joinRemotePaths(videos.kept()),
      sceneVoices: voices.getAudioURLs(),
      sceneVoicesList: voices.getAudioMedias().map(voice => ({ ...voice, base64Code: getBase64Payload(voice.base64Code) })),
      sceneImageList: await photos.uploads(),
      sceneVideoList: await videos.uploads(),
    }
  }

  return { photos, videos, soundUrls, show, read }
}
