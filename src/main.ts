import 'virtual:uno.css'
import './styles/theme.css'
