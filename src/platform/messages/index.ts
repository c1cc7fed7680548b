export { ask, askText, chooseAction, toast, type Choice, type Icon, type Outcome, type Question, type TextQuestion } from './messages'
