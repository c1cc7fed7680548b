// @unocss-include

/** The kinds of structure in the order in which the page shows them; `zdType` is their code in the archives. */
export const structures = [
  { key: 'bridge', name: '桥梁', total: '桥梁总数', unit: '座', zdType: 2, icon: 'i-tabler-building-bridge-2', color: '#14B1C7' },
  { key: 'tunnel', name: '隧道', total: '隧道总数', unit: '座', zdType: 3, icon: 'i-tabler-building-tunnel', color: '#8B5CF6' },
  { key: 'slope', name: '边坡', total: '边坡总数', unit: '处', zdType: 1, icon: 'i-tabler-mountain', color: '#17A673' },
] as const
