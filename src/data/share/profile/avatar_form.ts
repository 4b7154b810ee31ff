/** The form that uploads a new profile picture. */
export function avatarForm(uuid: string, picture: File): FormData {
  const form = new FormData()
  form.append('uuid', uuid)
  // The servers want every picture declared as PNG, even a JPEG.
  form.append('avatar_image', new Blob([picture], { type: 'image/png' }), picture.name)
  return form
}
