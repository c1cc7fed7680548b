/*
 * Mounts rich text in a real browser page and compares what is left of the given HTML, how plain
 * text is laid out, and where styled content ends up.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mountOnPage } from '@/testing/mountOnPage'
import RichText from './RichText.vue'

/**
 * The helper waits for the word 养护, so every input must contain it; the box it returns is the
 * first one in the document.
 */
async function shown(html: string) {
  mountOnPage(RichText, { html })
  await expect.element(page.getByText('养护').first()).toBeInTheDocument()
  return document.querySelector<HTMLElement>('.rich-text')!
}

// Each row pairs an input with the exact markup left. Scripts, frames, styles and form fields
// vanish, a form leaves its text behind, and of the links here the https one keeps its address.
test.each([
  ['<p><b>养护</b></p><script>alert(1)</script>', '<p><b>养护</b></p>'],
  ['<p onclick="alert(1)" class="fixed" id="app">养护</p><iframe src="/"></iframe><style>*{color:red}</style>', '<p>养护</p>'],
  ['<form action="/x">养护<input name="password"></form><svg onload="alert(1)"></svg>', '养护'],
  ['<a href="javascript:alert(1)">养护</a><a href="tel:1">甲</a><a href="#/pages/login/Login">乙</a>', '<a>养护</a><a>甲</a><a>乙</a>'],
  ['<a href="https://example.com/">养护</a>', '<a href="https://example.com/" target="_blank" rel="noopener noreferrer">养护</a>'],
])('%s is cleaned', async (html, clean) => {
  expect((await shown(html)).innerHTML).toBe(clean)
})

test('a plain text keeps its lines and its signs', async () => {
  expect((await shown('养护\n宽度 < 3 米')).innerText).toBe('养护\n宽度 < 3 米')
})

// The inner block asks for the whole window, so the point near the lower left corner would hit it
// if its fixed position took effect.
test('its styles cannot cover the page', async () => {
  const box = await shown('<p>养护</p><div style="position:fixed;left:0;top:0;width:100vw;height:100vh">甲</div>')
  expect(box.contains(document.elementFromPoint(50, innerHeight - 50))).toBe(false)
})
