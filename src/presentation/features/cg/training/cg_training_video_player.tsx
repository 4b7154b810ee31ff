import { useEffect, useRef, useState } from 'react'

import { usePageVisibility } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { NetworkImage } from '@/core/widgets/network_image'
import { Spinner } from '@/core/widgets/spinner'
import { courseProgressStorageProvider } from '@/data/cg/training/course_progress_storage'
import { onAppLeave } from '@/platform/app_return'
import Pause from '~icons/material-symbols/pause-rounded'
import Play from '~icons/material-symbols/play-arrow-rounded'
import Replay from '~icons/material-symbols/replay-rounded'

import styles from './cg_training_video_player.module.css'

interface Props {
  videoUrl: string
  /** The picture that is shown until the film is started. */
  coverUrl: string
  courseId: number
  episodeId: number
  /** Whether the caregiver may seek anywhere. Otherwise they get no further than they have watched. */
  freeSeek: boolean
  /** The film has run to its end. */
  onCompleted: () => void
}

/** In seconds. */
const SAVED_EVERY = 5
/** In seconds. The film itself may run this much further than was last noted as watched. */
const TOLERANCE = 2
/** In seconds. A finished film that is opened again stands this long before its end, and shows its last picture. */
const BEFORE_END = 0.1

const clockOf = (seconds: number) =>
  [seconds / 60, seconds % 60].map((part) => String(Math.trunc(part)).padStart(2, '0')).join(':')

/** Plays the film of one lesson, from where the caregiver stopped the last time. */
export function CgTrainingVideoPlayer({ videoUrl, coverUrl, courseId, episodeId, freeSeek, onCompleted }: Props) {
  const storage = useWatch(courseProgressStorageProvider)
  const film = useRef<HTMLVideoElement>(null)
  const furthest = useRef(0)
  const saved = useRef(0)
  const [phase, setPhase] = useState<'opening' | 'ready' | 'failed'>('opening')
  const [hasBegun, setBegun] = useState(false)
  const [isWaiting, setWaiting] = useState(false)
  const [action, setAction] = useState<keyof typeof icons>('播放')
  const [position, setPosition] = useState(0)
  const [duration, setDuration] = useState(0)

  // The film pauses when the caregiver leaves the page or the app.
  const pause = () => film.current?.pause()
  usePageVisibility({ onPause: pause })
  useEffect(() => onAppLeave(() => film.current?.pause()), [])

  const open = async (opened: HTMLVideoElement) => {
    const known = await storage.readProgress(courseId, episodeId)
    const start = Math.max(0, Math.min(known.position / 1000, opened.duration - BEFORE_END))
    furthest.current = Math.max(known.furthest / 1000, start)
    saved.current = start
    opened.currentTime = start
    setPosition(start)
    setDuration(opened.duration)
    setPhase('ready')
  }
  const follow = ({ currentTime, paused, seeking }: HTMLVideoElement) => {
    setPosition(currentTime)
    if (paused || seeking) return
    furthest.current = Math.max(furthest.current, currentTime)
    if (Math.abs(currentTime - saved.current) <= SAVED_EVERY) return
    saved.current = currentTime
    void storage.saveProgress(courseId, episodeId, { position: currentTime * 1000, furthest: furthest.current * 1000 })
  }
  /** The caregiver can also seek with the phone's own controls, such as those on its lock screen. */
  const holdBack = (moved: HTMLVideoElement) => {
    if (!freeSeek && moved.currentTime > furthest.current + TOLERANCE) moved.currentTime = furthest.current
  }
  const seek = (wanted: number) => {
    const target = freeSeek ? wanted : Math.min(wanted, furthest.current)
    film.current!.currentTime = target
    setPosition(target)
  }
  const toggle = () => {
    if (!film.current!.paused) return pause()
    setBegun(true)
    film.current!.play().catch(() => {}) // paused again before it began, or broken: then `onError` follows
  }
  const reload = () => {
    setPhase('opening')
    setWaiting(false) // it may have waited for data when it broke
    setAction('播放')
    film.current!.load()
  }

  const Icon = icons[action]
  return (
    <div className={styles.player}>
      {/* eslint-disable-next-line jsx-a11y/media-has-caption -- the platform has no captions */}
      <video
        ref={film}
        className={styles.film}
        src={videoUrl}
        preload="metadata"
        playsInline
        onLoadedMetadata={({ currentTarget }) => void open(currentTarget)}
        onTimeUpdate={({ currentTarget }) => follow(currentTarget)}
        onSeeking={({ currentTarget }) => holdBack(currentTarget)}
        onPlay={() => setAction('暂停')}
        onPause={() => setAction('播放')}
        onWaiting={() => setWaiting(true)}
        onPlaying={() => setWaiting(false)}
        onError={() => setPhase('failed')}
        onEnded={() => {
          setAction('重播')
          onCompleted()
        }}
      />
      {!hasBegun && <NetworkImage className={styles.cover} src={coverUrl} />}
      {phase === 'ready' && (
        <button type="button" className={styles.toggle} aria-label={action} data-running={action === '暂停' || undefined} onClick={toggle}>
          <Icon aria-hidden />
        </button>
      )}
      {(phase === 'opening' || (phase === 'ready' && isWaiting)) && <Spinner label="视频加载中" className={styles.spinner} />}
      {phase === 'ready' && hasBegun && duration > 0 && duration < Infinity && (
        <div className={styles.bar}>
          <Icon aria-hidden />
          <input
            type="range"
            aria-label="播放进度"
            aria-valuetext={clockOf(position)}
            max={duration}
            step="any"
            value={position}
            onChange={({ target }) => seek(target.valueAsNumber)}
          />
          <span className={styles.time}>{clockOf(position)} / {clockOf(duration)}</span>
        </div>
      )}
      {phase === 'failed' && (
        <div role="alert" className={styles.failure}>
          视频加载失败
          <BaseButton onPressed={reload}>重新加载</BaseButton>
        </div>
      )}
    </div>
  )
}

const icons = { 播放: Play, 暂停: Pause, 重播: Replay }
