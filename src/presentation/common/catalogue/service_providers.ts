import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { serviceRepositoryProvider } from '@/data/share/service/service_repository'

/** The catalogue, one for all pages that show it. */
export const serviceProvider = notifierProvider(({ scope }) =>
  new LoadNotifier(() => scope.read(serviceRepositoryProvider).getServiceList()))

/** One service by its id, so that pages of several services can lie above each other. */
export const serviceDetailProvider = notifierProvider.family(({ scope }, id: string) =>
  new LoadNotifier(() => scope.read(serviceRepositoryProvider).getServiceDetail(id)))
