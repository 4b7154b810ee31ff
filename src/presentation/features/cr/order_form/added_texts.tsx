import { TextButton } from '@/core/widgets/buttons/text_button'
import { Labels } from '@/core/widgets/chips/chips'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'

import styles from './order_section.module.css'

interface Props {
  /** Names the list of texts for screen readers. */
  label: string
  /** The label of the text field. */
  labelText: string
  text: string
  onChanged: (text: string) => void
  onAdd: () => void
  texts: readonly string[] | null | undefined
  onRemove: (text: string) => void
  isEditable: boolean
}

/** Short texts that are typed one after the other. */
export function AddedTexts({ label, labelText, text, onChanged, onAdd, texts, onRemove, isEditable }: Props) {
  return (
    <div className={styles.stack}>
      {isEditable && (
        <BaseTextField
          labelText={labelText}
          value={text}
          onChanged={onChanged}
          onSubmitted={onAdd}
          suffix={<TextButton onPressed={onAdd}>添加</TextButton>}
        />
      )}
      {Boolean(texts?.length) && <Labels label={label} texts={texts!} onRemove={isEditable ? onRemove : undefined} />}
    </div>
  )
}
