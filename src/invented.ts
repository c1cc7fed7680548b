/**
 * What these settings hold until a deployment sets them: the sandbox's paths, and values of its invented county.
 * The build names those that are left; in a deployment each of them is wrong.
 */
export const invented = {
  VITE_VEHICLE_PLATFORM: 'https://vehicles.example/',
  VITE_VEHICLE_PROXIED_HOST: 'vehicles.example',
  VITE_COUNTY_AREA: '990123',
  VITE_COUNTY_AREA_NAME: '云溪县',
  VITE_COUNTY_OPENID: 'county-reporter',
  VITE_PUBLIC_OPENID: 'public-reporter-000000000000',
  VITE_PUBLIC_GRADE_AREA: '990123',
  VITE_MAP_REST: '/map-service/',
  VITE_WEATHER_PAGE: 'https://example.com/typhoon',
  VITE_TILE_HOST: '/tile-service/t0',
  VITE_SATELLITE_TILE_HOST: '/tile-service/t1',
  VITE_BLOCK_MAP_SERVER: '/geoserver/wms',
  VITE_BLOCK_MAP_CENTRE: '118.577,25.2',
  VITE_BIZ_SYSTEM_CODE: '5c1e8f3a90d74e26b1f05a9c3e7d2b64',
  VITE_FLOOD_MAP_CENTRE: '118.577,24.827',
  VITE_FLOOD_SHARE_PAGE: 'https://example.com/flood-bridges',
  VITE_TRIAL_PAGE: 'https://example.com/',
  VITE_TRIAL_DOCUMENT: 'https://example.com/sample.pdf',
  VITE_SIGN_DOCUMENT: 'https://example.com/sample.pdf',
  VITE_AGREEMENT_PAGE: 'https://example.com/agreement',
  VITE_PRIVACY_PAGE: 'https://example.com/privacy',
  VITE_RECORD_NUMBER: '澜ICP备00000000号-1',
  VITE_PERSON_SURVEY_AREA: '990123',
  VITE_ROOT_AREA: '990000',
  VITE_ROOT_AREA_NAME: '澜江省',
  VITE_PROVINCE_SEND_UNIT: '澜江省公路事业发展中心',
  VITE_DISEASE_AREA: '990123',
}
