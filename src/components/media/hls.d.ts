/** The same player without subtitles and protected content. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
