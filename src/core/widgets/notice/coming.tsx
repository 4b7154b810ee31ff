import styles from './coming.module.css'

interface Props {
  /** `cards` for a list of them, `rows` for one card with rows. */
  as?: 'cards' | 'rows'
}

/** Grey shapes in the place of what is being loaded. */
export function Coming({ as = 'cards' }: Props) {
  return (
    <div className={styles[as]} role="progressbar" aria-label="加载中">
      {Array.from({ length: 6 }, (_, index) => <div key={index} className={styles.shape} />)}
    </div>
  )
}
