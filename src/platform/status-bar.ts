import { useEffect } from 'react'

const wishes: string[] = []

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
  const color = wishes.at(-1)
  if (color) document.querySelector('meta[name="theme-color"]')?.setAttribute('content', color)
}
