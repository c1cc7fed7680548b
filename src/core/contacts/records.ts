type Id = number | string
type Texts<Key extends string> = { [K in Key]?: string }

/** A person as the server sends one. Which fields are filled differs between users, agency staff and the duty roster. */
export type PersonRecord =
  & Texts<'displayName' | 'name' | 'userName' | 'account' | 'mobile' | 'address' | 'identity' | 'description'>
  & Texts<'work' | 'workCode' | 'simpleCode' | 'job' | 'role' | 'position' | 'positions' | 'dictNames' | 'userAuthTypeStr'>
  & Texts<'area' | 'areaName' | 'areaNameStr' | 'townName' | 'towmName' | 'villageName'>
  & Texts<'orgName' | 'deptName' | 'company' | 'companyName' | 'agencies' | 'agencyIds' | 'subordinateAgencies' | 'departments'>
  & { [K in 'id' | 'userId' | 'areaid' | 'areaId' | 'paramAreaid' | 'userAuthType' | 'enabled']?: Id }
  // 1 is the first of two: 男, or 是.
  & { [K in 'gender' | 'sideline' | 'socialCard' | 'welfareJob' | 'isParty']?: Id | null }
  & { intellDictEntityList?: { name: string }[] | null }

/** The backend answers with a list, with a list somewhere in a record, or with the one user. */
export type UsersAnswer = PersonRecord[] | PersonRecord & { [K in 'list' | 'records' | 'rows' | 'userList' | 'users']?: PersonRecord[] } | null

/** An agency with its departments in `child`; `status` 0 is a closed one. */
export interface AgencyRecord extends Texts<'agencyName' | 'agencyLevel' | 'areaName' | 'remark'> {
  id: number
  areaid?: Id
  paramAreaid?: Id
  status?: Id
  sort?: Id
  child?: AgencyRecord[] | null
}

/** How many areas and people lie below an area. */
export interface AreaStats { areaid: Id; areaName?: string; childCount?: Id; userCount?: Id }
