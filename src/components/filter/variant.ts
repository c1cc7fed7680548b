import SearchHeader from './SearchHeader.vue'

type HeaderProps = Partial<InstanceType<typeof SearchHeader>['$props']>

/** The search header with other defaults, as a component of its own. */
export function headerVariant(defaults: HeaderProps) {
  const props = { ...(SearchHeader as any).props }
  for (const [name, value] of Object.entries(defaults)) props[name] = { ...props[name], default: value }
  return { ...SearchHeader, props } as unknown as typeof SearchHeader
}
