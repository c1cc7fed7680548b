/*
 * Serves two menu entries through the functions of the plv host: a face check and a document to
 * sign. `checkFace` hands the user's identity data to the host, and its callback passes the
 * pictures on to `saveFace`, which stores them and tells the result in a toast. The calls reach
 * for the global `plvApp`, which exists in that host alone.
 */
import { useToken } from '@/core/session'
import { saveFaceImage } from '@/core/signon/faceImage'
import { accepted, textOf } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { settings } from '@/settings'

/** Two entries that only the plv host can serve. */
export const faceCheck = [{ child: [{ id: '000000', menuName: '人脸核验' }] }]
export const fileSign = [{ child: [{ id: '000001', menuName: '文件签署' }] }]

const failed = (text: string) => toast(text, { icon: 'error' })

/** The host checks the user's face; the picture that it took is kept. */
export function checkFace() {
  try {
    // Without plv login data this line throws, and the catch below turns that into a toast instead
    // of a dead button.
    const { card, name, cardType, country } = useToken().plvLoginData!.userInfo
    plvApp.link.publicMethod({
      methodCode: 'faceCheck', authCode: settings.mine.faceAuthCode, verifyCode: settings.mine.faceVerifyCode,
      isNeedInputUserInfo: '0', isNeedIdentification: '1', isCanEdit: false, isShowTip: false, plugType: '0', actionNum: 1,
      cardNumber: card, name, userCardType: cardType, userNationCode: country, createTime: Math.floor(Date.now() / 1000),
    }, result => result?.images?.length ? saveFace(result.images) : failed('暂无图像'), () => failed('失败'))
  } catch (fault) {
    // Catches what goes wrong before the host takes over. Failures after that arrive through the
    // callbacks, and those of saving are handled in `saveFace`.
    failed(`检验异常:${fault}`)
  }
}

/**
 * Nobody awaits this, so it has to catch its own errors.
 */
async function saveFace(images: any) {
  try {
    // The name joins user id and time in milliseconds, so a later picture gets a name of its own.
    const answer = await saveFaceImage(images, `${useToken().loginData.userId}_${Date.now()}`)
    // A refusal arrives as an ordinary answer and not as an exception, hence the check here beside
    // the catch.
    if (accepted(answer)) toast('头像保存成功', { icon: 'success' })
    else failed(`头像保存失败:${textOf(answer, '')}`)
  } catch (fault) {
    failed(`头像保存失败:${fault}`)
  }
}

export function signFile() {
  plvApp.showPDF({ isSign: true, fileData: '', fileUrl: settings.mine.signDocument, fileName: '文件预览.pdf' })
}
