/// <reference types="vite/client" />
// The kit's own declarations make its controls known in every template.
/// <reference types="vant" />
declare module 'virtual:uno.css'
