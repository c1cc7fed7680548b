import { invented } from './invented'

/**
 * The deployment settings, all of them. Their defaults come from the build's environment (`VITE_…`);
 * the sandbox replaces some before the client's first script. The built client takes none from its address.
 */
export interface Settings {
  /** How the client signs in when the launch query doesn't say: a login mode. */
  defaultLoginMode: string
  /** Backend base address, ending in "/": a path on the client's own server such as "/api/", or absolute. */
  backend: string
  /** Province prefix of the Vostrel deployment: three digits. */
  vostrelProvince: string
  /** Address of the slope-monitoring platform in the local network, which the request layer leaves alone. */
  slopePlatform: string
  /** The account with which the client signs in to that platform, through "/rs-proxy" on its own server. */
  slopeLoginName: string
  slopePassword: string
  /**
   * The vehicle platform: its address while the dictionary names none. An address that holds one of the two other texts
   * is reached through "/sky/" on the client's own server; an empty text marks none.
   */
  vehiclePlatform: { url: string; proxiedHost: string; proxiedDomain: string }
  /** The terminal and the place that a track's page has until it is told a vehicle's; the place also serves a vehicle without one. */
  trackStart: { clientId: string; latitude: number; longitude: number }
  /** The messages of the native shell whose words belong to the deployment's shell. */
  shell: Record<'loginData' | 'location' | 'event' | 'record' | 'closePage', { type: string; mesg: string }>
  /** With this id and secret the client may sign in a user whom a host has identified. */
  hostClientId: string
  hostClientSecret: string
  /** The plv host: its script kits by where it runs, and how it names its container in the user agent. */
  plv: {
    backend: string
    appId: string
    containerMarker: string
    kits: Record<'container' | 'android' | 'ios' | 'harmony', string[]>
    /** Area under which face pictures are kept when the user has none. */
    areaid: string
  }
  /** The dvr host: four kits (host, identity, web and native monitoring) and what they are set up with. */
  dvr: {
    backend: string
    kits: string[]
    identityKey: string
    webMonitor: { appKey: string; salt: string; dns: string }
    nativeMonitor: { appKey: string; dsn: string }
    /** A trial access token that signs in the trial account; no such access while it is empty. */
    testAccessToken: string
    testAccount: string
  }
  /** The county's two hosts: "snv" signs everybody in with one shared account, "mrc" knows its users. */
  county: { backend: string; snvKit: string; snvAccount: string; mrcKit: string }
  /** The county edition of the public's reports: the area that its pages stand on, and the identity under which all of them are filed. */
  countyReports: { areaid: number; areaName: string; openid: string }
  /** The main edition of those reports: the identity under which they are filed, and the area whose road grades it offers. */
  publicReports: { openid: string; gradeAreaid: number }
  /** The map service: its script with the deployment's key (without one the script at `script` serves), and its look-ups at `rest`, which ends in "/". */
  map: {
    key: string
    securityCode: string
    script: string
    rest: string
    restKey: string
    /** Backend of the situation maps while no session names one: absolute, ending in "/". */
    backend: string
    /** Where places are looked for by their name while the user's city isn't known. */
    city: string
    /** The public page that follows typhoons. */
    weatherPage: string
  }
  /** The tile service of the situation map: the hosts of its drawn map and of its satellite pictures, without a last "/", and its key. */
  tileHost: string
  satelliteTileHost: string
  tileKey: string
  /** The four digits that the backend's map proxy wants with every tile, as `SIGN`. */
  mapProxySign: string
  /** Users whose area code holds this one get the annual report's roads on the situation maps; nobody does while it is empty. */
  annualReportAreaCode: string
  /** The map of the responsibility blocks: the WMS address of its map server, its layer there, and where it starts (longitude first). */
  blockMap: { server: string; layers: string; centre: [number, number] }
  /** The business system whose rosters of responsible persons are asked for: 32 hexadecimal digits. */
  bizSystemCode: string
  /** The map of the water levels: where it begins, longitude first, and the public page that its users pass on. */
  floodMap: { centre: [number, number]; shareAddress: string }
  /** What the trial page of the plv host opens, shows and drives to. */
  trial: { webPage: string; document: string; place: { lng: number; lat: number; title: string } }
  /** What the personal page of the plv host needs: the codes of the host's face check, and the document that it offers for signing. */
  mine: { faceAuthCode: string; faceVerifyCode: string; signDocument: string }
  /** The about page: two web pages, and the line with the record number at its foot. */
  about: { agreement: string; privacy: string; recordNumber: string }
  /** The area, by its six digits, whose surveyed persons the overview of the person register asks for. */
  personSurveyArea: number
  /** Users whose area code holds these six digits may record maintenance work without a photo; nobody may while it is empty. */
  photosOptionalArea: string
  /** Users whose area code begins with this one examine no county roads in the quarterly examination; everybody does while it is empty. */
  quarterlyCountyPrefix: string
  /** The deployment's province: where directories and filters start when a user has no area. */
  rootArea: { areaid: number; name: string }
  /** The office in whose name the province issues documents. */
  provinceSendUnit: string
  /** The area whose detected road diseases the plain list of them asks for, whoever is signed in. */
  diseaseAreaid: number
}

const env = import.meta.env
/** Set by the build, or as the sandbox plays it. */
const given = (name: keyof typeof invented): string => env[name] ?? invented[name].replace(/^\//, `${location.origin}/`)
/** Several script addresses, with commas between them. */
const list = (text?: string) => text?.split(',').map(part => part.trim()).filter(Boolean) ?? []

/** A base address may be given relative to the client's own. */
export const absolute = (base: string) => base.startsWith('http') ? base : new URL(base, location.href).href

export const settings: Settings = {
  defaultLoginMode: env.VITE_LOGIN_MODE ?? 'ohh5',
  backend: absolute(env.VITE_BACKEND || '/'),
  vostrelProvince: env.VITE_VOSTREL_PROVINCE ?? '',
  slopePlatform: env.VITE_SLOPE_PLATFORM ?? '',
  slopeLoginName: env.VITE_SLOPE_LOGIN_NAME ?? '',
  slopePassword: env.VITE_SLOPE_PASSWORD ?? '',
  vehiclePlatform: {
    url: given('VITE_VEHICLE_PLATFORM'),
    proxiedHost: given('VITE_VEHICLE_PROXIED_HOST'),
    proxiedDomain: env.VITE_VEHICLE_PROXIED_DOMAIN ?? '',
  },
  trackStart: { clientId: env.VITE_TRACK_TERMINAL ?? '', latitude: 39.908823, longitude: 116.39747 },
  shell: {
    loginData: { type: 'LOGIN_DATA', mesg: '获取登录数据' },
    location: { type: 'LOCATION_DATA', mesg: '获取定位' },
    event: { type: 'EVENT_PUSH', mesg: '事件推送' },
    record: { type: 'EVENT_UID_PUSH', mesg: '巡查记录推送' },
    closePage: { type: 'CLOSE_PAGE', mesg: '关闭页面' },
  },
  hostClientId: env.VITE_HOST_CLIENT_ID ?? 'varoro',
  hostClientSecret: env.VITE_HOST_CLIENT_SECRET ?? '',
  plv: {
    backend: env.VITE_PLV_BACKEND ?? '',
    appId: env.VITE_PLV_APP_ID ?? '',
    containerMarker: env.VITE_PLV_CONTAINER ?? '',
    kits: { container: list(env.VITE_PLV_CONTAINER_KIT), android: list(env.VITE_PLV_ANDROID_KITS), ios: list(env.VITE_PLV_IOS_KITS), harmony: list(env.VITE_PLV_HARMONY_KITS) },
    areaid: env.VITE_PLV_AREA ?? '',
  },
  dvr: {
    backend: env.VITE_DVR_BACKEND ?? '',
    kits: list(env.VITE_DVR_KITS),
    identityKey: env.VITE_DVR_IDENTITY_KEY ?? '',
    webMonitor: { appKey: env.VITE_DVR_WEB_MONITOR_KEY ?? '', salt: env.VITE_DVR_WEB_MONITOR_SALT ?? '', dns: env.VITE_DVR_WEB_MONITOR ?? '' },
    nativeMonitor: { appKey: env.VITE_DVR_NATIVE_MONITOR_KEY ?? '', dsn: env.VITE_DVR_NATIVE_MONITOR ?? '' },
    testAccessToken: env.VITE_DVR_TEST_TOKEN ?? '',
    testAccount: env.VITE_DVR_TEST_ACCOUNT ?? '',
  },
  county: {
    backend: env.VITE_COUNTY_BACKEND ?? '',
    snvKit: env.VITE_SNV_KIT ?? '',
    snvAccount: env.VITE_SNV_ACCOUNT ?? '',
    mrcKit: env.VITE_MRC_KIT ?? '',
  },
  countyReports: {
    areaid: Number(given('VITE_COUNTY_AREA')),
    areaName: given('VITE_COUNTY_AREA_NAME'),
    openid: given('VITE_COUNTY_OPENID'),
  },
  publicReports: {
    openid: given('VITE_PUBLIC_OPENID'),
    gradeAreaid: Number(given('VITE_PUBLIC_GRADE_AREA')),
  },
  map: {
    key: env.VITE_MAP_KEY ?? '',
    securityCode: env.VITE_MAP_SECURITY_CODE ?? '',
    script: env.VITE_MAP_SCRIPT ?? '/map-service/maps',
    rest: given('VITE_MAP_REST'),
    restKey: env.VITE_MAP_REST_KEY ?? '',
    backend: absolute(env.VITE_MAP_BACKEND || env.VITE_BACKEND || '/'),
    city: env.VITE_MAP_CITY ?? '',
    weatherPage: given('VITE_WEATHER_PAGE'),
  },
  tileHost: given('VITE_TILE_HOST'),
  satelliteTileHost: given('VITE_SATELLITE_TILE_HOST'),
  tileKey: env.VITE_TILE_KEY ?? '',
  mapProxySign: env.VITE_MAP_PROXY_SIGN ?? '',
  annualReportAreaCode: env.VITE_ANNUAL_REPORT_AREA ?? '',
  blockMap: {
    server: given('VITE_BLOCK_MAP_SERVER'),
    layers: env.VITE_BLOCK_MAP_LAYER ?? 'grid_section_tunnel_slope_bridge',
    centre: list(env.VITE_BLOCK_MAP_CENTRE || invented.VITE_BLOCK_MAP_CENTRE).map(Number) as [number, number],
  },
  bizSystemCode: given('VITE_BIZ_SYSTEM_CODE'),
  floodMap: {
    centre: list(env.VITE_FLOOD_MAP_CENTRE || invented.VITE_FLOOD_MAP_CENTRE).map(Number) as [number, number],
    shareAddress: given('VITE_FLOOD_SHARE_PAGE'),
  },
  trial: {
    webPage: given('VITE_TRIAL_PAGE'),
    document: given('VITE_TRIAL_DOCUMENT'),
    place: { lng: 118.577, lat: 24.827, title: '云溪县' },
  },
  mine: {
    faceAuthCode: env.VITE_FACE_AUTH_CODE ?? '',
    faceVerifyCode: env.VITE_FACE_VERIFY_CODE ?? '',
    signDocument: given('VITE_SIGN_DOCUMENT'),
  },
  about: {
    agreement: given('VITE_AGREEMENT_PAGE'),
    privacy: given('VITE_PRIVACY_PAGE'),
    recordNumber: given('VITE_RECORD_NUMBER'),
  },
  personSurveyArea: Number(given('VITE_PERSON_SURVEY_AREA')),
  photosOptionalArea: env.VITE_PHOTOS_OPTIONAL_AREA ?? '',
  quarterlyCountyPrefix: env.VITE_QUARTERLY_COUNTY_PREFIX ?? '',
  rootArea: { areaid: Number(given('VITE_ROOT_AREA')), name: given('VITE_ROOT_AREA_NAME') },
  provinceSendUnit: given('VITE_PROVINCE_SEND_UNIT'),
  diseaseAreaid: Number(given('VITE_DISEASE_AREA')),
  ...(globalThis as { veltradaSettings?: Partial<Settings> }).veltradaSettings,
}
