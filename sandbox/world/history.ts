import type { Store } from '../space'

/** Whether an entry passes the filters of a list: the service, the first and the last day. */
export const fits = ({ service_type, start_time, end_time }: Record<string, string>) => (time: string, service?: number | null): boolean => {
  const day = time.slice(0, 10).replaceAll('-', '')
  return day >= (start_time || '') && day <= (end_time || '99999999')
    && (!Number(service_type) || service === Number(service_type))
}

export const pageOf = <Item>(items: Item[], query: Record<string, string>): Item[] => {
  const [index, count] = [Number(query.pageIndex ?? query.page_index), Number(query.pageCount ?? query.page_count)]
  return items.slice((index - 1) * count, index * count)
}

export const serviceTypes = (store: Store) => ({
  type_list: store.services.map(({ id, name }) => ({ service_name: name ?? '', service_type: id ?? 0 })),
})
