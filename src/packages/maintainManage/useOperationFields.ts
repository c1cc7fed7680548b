/*
 * Builds the form descriptors for adding or editing a maintenance operation. Calling
 * `useOperationFields` sets up one shared `road` state; the function it returns fills that state
 * from a stored record, if given, and then lists the fields. Section, code and pile read `road`
 * through getters, so choosing a place or a section changes them without rebuilding the list. Each
 * field's `rkey` or `rkeyFun` names the parameters it contributes when the form is sent.
 */
import type { AddDescriptor, MediaField } from '@/components/form/types'
import { pathsOf } from '@/components/media/entries'
import { parseLngLat } from '@/core/map/MapUtils'
import { pileFormat, pileNumberByKmAndMetres, pileNumberByKmString, splitPile } from '@/core/piles/PileUtil'
import { getUserInfo } from '@/core/user'
import { nameOfSection, sectionNamed, type SectionEnds } from '@/domain/roads/sectionName'
import { pileOnSection, useRoadPlace } from '@/domain/roads/useRoadPlace'
import { usePage } from '@/platform/pages'
import { settings } from '@/settings'
import type { MaintenanceOperation } from './mainManageApi'
import { longTexts } from './operationRows'
import { pickType } from './pickType'

interface Section extends SectionEnds { code: string; rdPathCode?: string | null; rdPathName?: string | null; townName?: string }

/**
 * Photos are optional only where the setting is filled and occurs somewhere in the user's area id:
 * '9901' would fit 990123. The first test matters because every string includes the empty one,
 * which would lift the requirement for everybody.
 */
const needsPhotos = () => !settings.photosOptionalArea || !String(getUserInfo().areaid).includes(settings.photosOptionalArea)
const required = (label: string) => ({ label, require: true, requireTip: `请完善${label}` })

/**
 * `road` keeps a pile as two boxes, kilometres and metres. Restoring a record and typing a pile
 * both go through here, so the split is the same in each case.
 */
function boxesOf(pile?: number | string | null) {
  const [km, metres] = splitPile(pile)
  return { km, metres }
}

/** The new files; and, once a stored one has been removed, the paths that stay. Else the record's own go back. */
const mediaParams = (uploads: string, stored: string) => ({ files = [], value, picUrl }: MediaField) =>
  ({ [uploads]: files, ...pathsOf(picUrl).length < pathsOf(value).length && { [stored]: picUrl } })

/** Makes the fields of a new operation or of a stored one. Section, code and pile follow the place. */
export function useOperationFields() {
  const page = usePage()
  const road = useRoadPlace<Section>({ pileAt: pileOnSection, boxesOf })
  // Set by the first section picked by hand and not reset afterwards; from then on a new place
  // goes to `road.pickPlace` instead of `road.moveTo`.
  let sectionByHand = false

  function placeChosen(address: string, latlng: string) {
    const point = parseLngLat(latlng)
    // Coordinates that can't be parsed leave `road` as it was.
    if (point) void (sectionByHand ? road.pickPlace : road.moveTo)({ ...point, address })
  }

  async function pickSection() {
    const picker = await page.open('/packages/events/eventAdd/routeSelection/routeSelection?pageType=my', {
      selectedRoad({ roadSection }: { roadSection?: Section }) {
        // An answer without a section changes neither `road` nor the flag.
        if (!roadSection) return
        sectionByHand = true
        void road.pickSection(roadSection)
      },
    })
    // Sent only after `open` has resolved, because the picker that receives the current section
    // doesn't exist before.
    picker.emit('currentRoadSection', road.section)
  }

  // A missing pile skips the parser, and missing coordinates spread to nothing. The code falls
  // back to an empty string since `Section` demands one.
  const restore = ({ mapAxis, faultFile, sectionName, sectionCode, pathCode, pathName }: MaintenanceOperation) => road.restore({
    ...parseLngLat(mapAxis),
    ...boxesOf(faultFile && pileNumberByKmString(faultFile)),
    section: { ...sectionNamed(sectionName), code: sectionCode ?? '', rdPathCode: pathCode, rdPathName: pathName },
  })

  // The section's code is left out because the disabled 编码 field sends it under its own `rkey`.
  const sectionParams = (section: Section) => ({
    sectionName: nameOfSection(section), pathCode: section.rdPathCode, pathName: section.rdPathName,
    roadType: '道路', paramAreaid: getUserInfo().areaid,
  })

  return (item?: MaintenanceOperation): AddDescriptor[] => {
    if (item) restore(item)
    return [
      {
        type: 7, ...required('所在位置'), value: item?.locationDesc, latlng: item?.mapAxis,
        rkeyFun: ({ value, latlng }) => ({ locationDesc: value, mapAxis: latlng }),
        changeFun: (_, { address, latlng }) => placeChosen(address, latlng),
      },
      {
        type: 14, label: '养护类型', require: true, value: item?.eventTypeName, data: item && { id: item.eventTypeId },
        // `pickType` writes the chosen node to the field's `data`, from which the id is read here;
        // a stored record starts with just its id. A type must therefore be present before the
        // parameters are collected.
        clickFun: field => pickType(page, field), rkeyFun: ({ data }) => ({ eventTypeId: data.id }),
      },
      {
        type: 14, label: '名称', require: true, clickFun: pickSection, rkeyFun: () => sectionParams(road.section!),
        get value() { return road.section && nameOfSection(road.section) },
      },
      {
        type: 1, label: '编码', rkey: 'sectionCode', disabled: true, placeholder: '选择后自动获取',
        get value() { return road.section?.code },
      },
      {
        type: 5, ...required('所在桩号'), rkeyFun: ({ value }) => ({ faultFile: pileFormat(String(value)) }),
        get value() { return pileNumberByKmAndMetres(road.km, road.metres) },
        // Splits what is typed back into the boxes that the getter joins. With the getter alone,
        // an assignment to the field would throw.
        set value(pile) { Object.assign(road, boxesOf(pile)) },
      },
      { type: 1, ...required('养护人员'), rkey: 'maintenancePerson', value: item ? item.maintenancePerson : getUserInfo().displayName },
      {
        type: 3, ...required('养护日期'), rkey: 'maintenanceDate', value: item?.maintenanceDate,
        datetype: 'date', timeFormat: 'YYYY-MM-DD', isToday: !item,
      },
      ...longTexts.map(({ label, key }): AddDescriptor => ({ type: 4, label, rkey: key, value: item?.[key] })),
      {
        type: 8, label: '现场图片', labelTip: '（长按删除）', require: needsPhotos(), value: item?.imagePaths,
        rkeyFun: mediaParams('imageList', 'imagePaths'),
      },
      {
        type: 8, label: '现场视频', labelTip: '（长按删除）', isVideo: true, value: item?.videoPaths,
        rkeyFun: mediaParams('videoList', 'videoPaths'),
      },
    ]
  }
}
