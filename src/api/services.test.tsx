import {QueryClientProvider} from '@tanstack/react-query'
import {renderHook, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {answering, ok} from '../../test/server'
import {queryClient} from './cache/queryClient'
import {useDossierServices} from './services'

const server = answering()

const wrapper = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)

it.each([
  ['in its meta', (meta: object) => ({meta})],
  ['itself', (meta: object) => meta],
])(
  'joins all pages of a log for the notebook when an answer counts them %s',
  async (_, counted) => {
    const days = [['2026-05-01', '2026-04-01'], ['2026-04-20', '2026-03-01'], ['2020-01-01']]
    server.answer({
      'get /services': ({params: {page}}) =>
        ok({
          data: days[page - 1]?.map((ngay, index) => ({
            id: 10 * page + index,
            loai: 'lop',
            ngay,
          })),
          ...counted({current_page: page, last_page: 3}),
        }),
    })
    const {result} = renderHook(() => useDossierServices(7), {wrapper})
    await waitFor(() =>
      expect(result.current.data?.services.map(({id}) => id)).toEqual([10, 20, 11, 21, 30]),
    )
  },
)
