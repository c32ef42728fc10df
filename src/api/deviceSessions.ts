import {useMutation, useQuery} from '@tanstack/react-query'
import {devicesApi} from './account'
import {changed} from './changes'
import {deleted, withList} from './client'
import {EXCLUDED_FROM_PERSIST_GC_TIME} from './queryClient'

/** The phones on which the account is signed in. */
export const useDeviceSessions = () =>
  useQuery({
    queryKey: ['device-sessions'],
    queryFn: async () => withList((await devicesApi.list()).data).data,
    gcTime: EXCLUDED_FROM_PERSIST_GC_TIME,
  })

export const useSignOutDevice = () =>
  useMutation({
    mutationFn: (id: number) => deleted(devicesApi.logout(id)),
    onSettled: () => changed('deviceSession'),
  })

/** All but this phone. */
export const useSignOutOthers = () =>
  useMutation({
    mutationFn: () => devicesApi.logoutAll(),
    onSettled: () => changed('deviceSession'),
  })
