/** A new picture of a person. */
export function avatarForm(uuid: string, picture: File): FormData {
  const form = new FormData()
  form.append('uuid', uuid)
  // The servers take every picture under this type, a JPEG too.
  form.append('avatar_image', new Blob([picture], { type: 'image/png' }), picture.name)
  return form
}
