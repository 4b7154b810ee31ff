import { ChosenField } from '@/core/widgets/fields/chosen_field'

interface Props {
  /** The chosen region as text, "" while there is none. */
  value: string
  onTap: () => void
  hintText?: string
  helperText?: string
  errorText?: string | null
}

/** Shows the region of an address. `onTap` should open the `AddressBottomSheet`. */
export const AddressTextField = ({ value, hintText = '请选择', ...field }: Props) =>
  <ChosenField {...field} labelText="所在地区" text={value} hintText={hintText} />
