import styles from './coming.module.css'

interface Props {
  /** `cards` for a list of them, `rows` for one card with rows, `chips` for short answers. */
  as?: 'cards' | 'rows' | 'chips'
  /** About as many as there will be. That matters in a sheet, which is as high as its content. */
  count?: number
}

/** Grey shapes in the place of what is being loaded. */
export function Coming({ as = 'cards', count = 6 }: Props) {
  return (
    <div className={styles[as]} role="progressbar" aria-label="加载中">
      {Array.from({ length: count }, (_, index) => <div key={index} className={styles.shape} />)}
    </div>
  )
}
