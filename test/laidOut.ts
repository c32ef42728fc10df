/** Gives every view this size in the tests of a file, since jsdom lays nothing out. */
export function laidOut(width: number, height = 0): void {
  const observe = window.ResizeObserver
  beforeAll(() => {
    jest.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(width)
    jest.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(height)
    window.ResizeObserver = class {
      constructor(private report: ResizeObserverCallback) {}
      observe(target: Element) {
        this.report([{target, contentRect: {width, height}} as ResizeObserverEntry], this)
      }
      unobserve() {}
      disconnect() {}
    }
  })
  afterAll(() => {
    window.ResizeObserver = observe
    jest.restoreAllMocks()
  })
}
