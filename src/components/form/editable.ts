/** A field that the user may change: neither disabled nor shown only. */
export const isEditable = ({ disabled, isEdit }: { disabled?: boolean; isEdit?: boolean }) => !disabled && isEdit !== false
