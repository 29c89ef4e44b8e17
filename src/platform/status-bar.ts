import { useEffect } from 'react'

const wishes: string[] = []
let pageColor = ''

/** The colour of the bar where nothing in sight wishes for another. */
export function setPageColor(color: string) {
  pageColor = color
  show()
}

/** Colours the bar of the system above the page; the newest wish of a page in sight holds. */
export function useStatusBarColor(color: string) {
  useEffect(() => {
    wishes.push(color)
    show()
    return () => {
      wishes.splice(wishes.lastIndexOf(color), 1)
      show()
    }
  }, [color])
}

function show() {
  const color = wishes.at(-1) ?? pageColor
  if (color) document.querySelector('meta[name="theme-color"]')?.setAttribute('content', color)
}
