import Archive from 'lucide-react/icons/archive'
import ArrowDown from 'lucide-react/icons/arrow-down'
import ArrowLeft from 'lucide-react/icons/arrow-left'
import ArrowLeftRight from 'lucide-react/icons/arrow-left-right'
import ArrowRight from 'lucide-react/icons/arrow-right'
import ArrowUp from 'lucide-react/icons/arrow-up'
import ArrowUpDown from 'lucide-react/icons/arrow-up-down'
import AtSign from 'lucide-react/icons/at-sign'
import Award from 'lucide-react/icons/award'
import Banknote from 'lucide-react/icons/banknote'
import Barcode from 'lucide-react/icons/barcode'
import Bell from 'lucide-react/icons/bell'
import Bike from 'lucide-react/icons/bike'
import Bluetooth from 'lucide-react/icons/bluetooth'
import BookOpen from 'lucide-react/icons/book-open'
import Bookmark from 'lucide-react/icons/bookmark'
import Bug from 'lucide-react/icons/bug'
import Calculator from 'lucide-react/icons/calculator'
import Calendar from 'lucide-react/icons/calendar'
import CalendarDays from 'lucide-react/icons/calendar-days'
import Camera from 'lucide-react/icons/camera'
import ChartColumn from 'lucide-react/icons/chart-column'
import Check from 'lucide-react/icons/check'
import CheckCheck from 'lucide-react/icons/check-check'
import ChevronDown from 'lucide-react/icons/chevron-down'
import ChevronLeft from 'lucide-react/icons/chevron-left'
import ChevronRight from 'lucide-react/icons/chevron-right'
import ChevronUp from 'lucide-react/icons/chevron-up'
import Circle from 'lucide-react/icons/circle'
import CircleAlert from 'lucide-react/icons/circle-alert'
import CircleCheck from 'lucide-react/icons/circle-check'
import CircleDot from 'lucide-react/icons/circle-dot'
import CircleMinus from 'lucide-react/icons/circle-minus'
import CirclePause from 'lucide-react/icons/circle-pause'
import CirclePlus from 'lucide-react/icons/circle-plus'
import CircleQuestionMark from 'lucide-react/icons/circle-question-mark'
import CircleX from 'lucide-react/icons/circle-x'
import ClipboardCheck from 'lucide-react/icons/clipboard-check'
import Clock from 'lucide-react/icons/clock'
import CloudCheck from 'lucide-react/icons/cloud-check'
import CloudDownload from 'lucide-react/icons/cloud-download'
import CloudOff from 'lucide-react/icons/cloud-off'
import CloudUpload from 'lucide-react/icons/cloud-upload'
import Code from 'lucide-react/icons/code'
import Contrast from 'lucide-react/icons/contrast'
import Copy from 'lucide-react/icons/copy'
import CreditCard from 'lucide-react/icons/credit-card'
import Delete from 'lucide-react/icons/delete'
import Download from 'lucide-react/icons/download'
import Ellipsis from 'lucide-react/icons/ellipsis'
import Eye from 'lucide-react/icons/eye'
import EyeOff from 'lucide-react/icons/eye-off'
import FileIcon from 'lucide-react/icons/file'
import FileText from 'lucide-react/icons/file-text'
import FingerprintPattern from 'lucide-react/icons/fingerprint-pattern'
import FlaskConical from 'lucide-react/icons/flask-conical'
import Folder from 'lucide-react/icons/folder'
import Funnel from 'lucide-react/icons/funnel'
import Gift from 'lucide-react/icons/gift'
import GitBranch from 'lucide-react/icons/git-branch'
import GitMerge from 'lucide-react/icons/git-merge'
import Grid3x3 from 'lucide-react/icons/grid-3x3'
import GripHorizontal from 'lucide-react/icons/grip-horizontal'
import Heart from 'lucide-react/icons/heart'
import House from 'lucide-react/icons/house'
import ImageIcon from 'lucide-react/icons/image'
import Images from 'lucide-react/icons/images'
import Inbox from 'lucide-react/icons/inbox'
import Info from 'lucide-react/icons/info'
import Key from 'lucide-react/icons/key'
import Languages from 'lucide-react/icons/languages'
import Layers from 'lucide-react/icons/layers'
import LayoutGrid from 'lucide-react/icons/layout-grid'
import Library from 'lucide-react/icons/library'
import LinkIcon from 'lucide-react/icons/link'
import List from 'lucide-react/icons/list'
import Lock from 'lucide-react/icons/lock'
import LockOpen from 'lucide-react/icons/lock-open'
import LogOut from 'lucide-react/icons/log-out'
import MapPin from 'lucide-react/icons/map-pin'
import Menu from 'lucide-react/icons/menu'
import MessageCircle from 'lucide-react/icons/message-circle'
import MessageCircleMore from 'lucide-react/icons/message-circle-more'
import Minus from 'lucide-react/icons/minus'
import Moon from 'lucide-react/icons/moon'
import Package from 'lucide-react/icons/package'
import Palette from 'lucide-react/icons/palette'
import Pencil from 'lucide-react/icons/pencil'
import Phone from 'lucide-react/icons/phone'
import Plus from 'lucide-react/icons/plus'
import Printer from 'lucide-react/icons/printer'
import QrCode from 'lucide-react/icons/qr-code'
import Radiation from 'lucide-react/icons/radiation'
import RadioIcon from 'lucide-react/icons/radio'
import ReceiptText from 'lucide-react/icons/receipt-text'
import RefreshCw from 'lucide-react/icons/refresh-cw'
import ScanLine from 'lucide-react/icons/scan-line'
import Scissors from 'lucide-react/icons/scissors'
import Search from 'lucide-react/icons/search'
import Send from 'lucide-react/icons/send'
import Settings from 'lucide-react/icons/settings'
import Share2 from 'lucide-react/icons/share-2'
import ShieldCheck from 'lucide-react/icons/shield-check'
import ShoppingCart from 'lucide-react/icons/shopping-cart'
import SlidersHorizontal from 'lucide-react/icons/sliders-horizontal'
import Sparkles from 'lucide-react/icons/sparkles'
import Square from 'lucide-react/icons/square'
import SquareArrowOutUpRight from 'lucide-react/icons/square-arrow-out-up-right'
import SquareCheck from 'lucide-react/icons/square-check'
import Star from 'lucide-react/icons/star'
import Store from 'lucide-react/icons/store'
import Sun from 'lucide-react/icons/sun'
import Tag from 'lucide-react/icons/tag'
import Tags from 'lucide-react/icons/tags'
import Ticket from 'lucide-react/icons/ticket'
import Timer from 'lucide-react/icons/timer'
import Trash2 from 'lucide-react/icons/trash-2'
import TrendingDown from 'lucide-react/icons/trending-down'
import TrendingUp from 'lucide-react/icons/trending-up'
import TriangleAlert from 'lucide-react/icons/triangle-alert'
import Type from 'lucide-react/icons/type'
import User from 'lucide-react/icons/user'
import Users from 'lucide-react/icons/users'
import UtensilsCrossed from 'lucide-react/icons/utensils-crossed'
import Wallet from 'lucide-react/icons/wallet'
import Wifi from 'lucide-react/icons/wifi'
import X from 'lucide-react/icons/x'
import Zap from 'lucide-react/icons/zap'

/** The symbols drawn as lines. Several names share one drawing: a state then shows by its colour alone. */
export const LINE_ICONS = {
  // Arrows and movement
  'arrow-back': ArrowLeft,
  'arrow-down': ArrowDown,
  'arrow-forward': ArrowRight,
  'arrow-up': ArrowUp,
  'chevron-back': ChevronLeft,
  'chevron-down': ChevronDown,
  'chevron-forward': ChevronRight,
  'chevron-up': ChevronUp,
  'download-outline': Download,
  'link-outline': LinkIcon,
  'log-out-outline': LogOut,
  open: SquareArrowOutUpRight,
  refresh: RefreshCw,
  'refresh-outline': RefreshCw,
  send: Send,
  'share-outline': Share2,
  'swap-horizontal-outline': ArrowLeftRight,
  'swap-vertical-outline': ArrowUpDown,
  'trending-down-outline': TrendingDown,
  'trending-up': TrendingUp,
  'trending-up-outline': TrendingUp,

  // Signs and marks
  add: Plus,
  'add-circle': CirclePlus,
  'add-circle-outline': CirclePlus,
  'alert-circle': CircleAlert,
  'alert-circle-outline': CircleAlert,
  at: AtSign,
  checkbox: SquareCheck,
  checkmark: Check,
  'checkmark-circle': CircleCheck,
  'checkmark-circle-outline': CircleCheck,
  'checkmark-done-outline': CheckCheck,
  close: X,
  'close-outline': X,
  'close-circle': CircleX,
  'close-circle-outline': CircleX,
  code: Code,
  contrast: Contrast,
  ellipse: Circle,
  'radio-button-off': Circle,
  'ellipsis-horizontal': Ellipsis,
  'flash-outline': Zap,
  'heart-outline': Heart,
  'help-circle-outline': CircleQuestionMark,
  'information-circle': Info,
  'information-circle-outline': Info,
  'moon-outline': Moon,
  'nuclear-outline': Radiation,
  'pause-circle-outline': CirclePause,
  'radio-button-on': CircleDot,
  remove: Minus,
  'remove-circle-outline': CircleMinus,
  'sparkles-outline': Sparkles,
  'square-outline': Square,
  'star-outline': Star,
  'sunny-outline': Sun,
  text: Type,
  warning: TriangleAlert,

  // Layout, lists and search
  'albums-outline': Layers,
  layers: Layers,
  'layers-outline': Layers,
  apps: LayoutGrid,
  'apps-outline': LayoutGrid,
  grid: LayoutGrid,
  'grid-outline': LayoutGrid,
  'funnel-outline': Funnel,
  'keypad-outline': Grid3x3,
  list: List,
  'list-outline': List,
  menu: Menu,
  'menu-outline': Menu,
  'options-outline': SlidersHorizontal,
  'reorder-four-outline': GripHorizontal,
  'scan-outline': ScanLine,
  search: Search,
  'search-outline': Search,

  // Selling and money
  'bar-chart': ChartColumn,
  'bar-chart-outline': ChartColumn,
  'stats-chart': ChartColumn,
  barcode: Barcode,
  'barcode-outline': Barcode,
  calculator: Calculator,
  'calculator-outline': Calculator,
  card: CreditCard,
  'card-outline': CreditCard,
  cart: ShoppingCart,
  'cart-outline': ShoppingCart,
  cash: Banknote,
  'cash-outline': Banknote,
  cube: Package,
  'cube-outline': Package,
  'gift-outline': Gift,
  pricetag: Tag,
  'pricetag-outline': Tag,
  pricetags: Tags,
  'pricetags-outline': Tags,
  'qr-code-outline': QrCode,
  receipt: ReceiptText,
  'receipt-outline': ReceiptText,
  'receipt-sharp': ReceiptText,
  'ribbon-outline': Award,
  storefront: Store,
  'storefront-outline': Store,
  ticket: Ticket,
  'ticket-outline': Ticket,
  'wallet-outline': Wallet,

  // Documents, pictures and files
  'archive-outline': Archive,
  'backspace-outline': Delete,
  'book-outline': BookOpen,
  'bookmark-outline': Bookmark,
  camera: Camera,
  'camera-outline': Camera,
  clipboard: ClipboardCheck,
  'clipboard-outline': ClipboardCheck,
  'cloud-done-outline': CloudCheck,
  'cloud-download-outline': CloudDownload,
  'cloud-offline-outline': CloudOff,
  'cloud-upload-outline': CloudUpload,
  'copy-outline': Copy,
  create: Pencil,
  'create-outline': Pencil,
  'cut-outline': Scissors,
  'document-outline': FileIcon,
  'document-text-outline': FileText,
  'file-tray-full-outline': Inbox,
  'folder-outline': Folder,
  image: ImageIcon,
  'image-outline': ImageIcon,
  images: Images,
  library: Library,
  print: Printer,
  'print-outline': Printer,
  'trash-outline': Trash2,

  // People, places and time
  'bicycle-outline': Bike,
  body: User,
  person: User,
  'person-outline': User,
  'calendar-outline': Calendar,
  home: House,
  'home-outline': House,
  'location-outline': MapPin,
  pin: MapPin,
  'notifications-outline': Bell,
  people: Users,
  'people-outline': Users,
  'restaurant-outline': UtensilsCrossed,
  'time-outline': Clock,
  'timer-outline': Timer,
  today: CalendarDays,

  // Devices, security and settings
  bluetooth: Bluetooth,
  'bug-outline': Bug,
  'call-outline': Phone,
  'chatbox-ellipses': MessageCircleMore,
  'chatbox-ellipses-outline': MessageCircleMore,
  'color-palette-outline': Palette,
  'eye-off-outline': EyeOff,
  'eye-outline': Eye,
  'finger-print-outline': FingerprintPattern,
  'flask-outline': FlaskConical,
  'git-branch-outline': GitBranch,
  'git-merge-outline': GitMerge,
  key: Key,
  'key-outline': Key,
  'language-outline': Languages,
  'lock-closed-outline': Lock,
  'lock-open-outline': LockOpen,
  'logo-whatsapp': MessageCircle,
  radio: RadioIcon,
  settings: Settings,
  'settings-outline': Settings,
  'shield-checkmark-outline': ShieldCheck,
  'wifi-outline': Wifi,
}
