import { useEffect } from 'react'

import { useNotifier } from '@/core/state/react'
import { WebView } from '@/core/widgets/web_view/web_view'
import type { EpisodeItem } from '@/data/cg/training/cg_training_records'

import { cgTrainingLearnProvider } from './cg_training_learn_notifier'
import { CgTrainingVideoPlayer } from './cg_training_video_player'
import styles from './course_lesson.module.css'

interface Props {
  courseId: number
  episode: EpisodeItem
  isPast: boolean
}

/** The film of a lesson and its text; either may be missing. */
export function CourseLesson({ courseId, episode, isPast }: Props) {
  const learning = useNotifier(cgTrainingLearnProvider)
  const { episodeId, videoUrl, videoCover, episodeContent, episodeName } = episode
  useEffect(() => learning.courseEpisodeStart(episode), [learning, episode])
  return (
    <>
      {videoUrl && (
        <CgTrainingVideoPlayer
          videoUrl={videoUrl}
          coverUrl={videoCover}
          courseId={courseId}
          episodeId={episodeId}
          freeSeek={isPast}
          onCompleted={() => learning.finishFilm(episodeId)}
        />
      )}
      {episodeContent && <WebView className={styles.text} html={documentOf(episodeContent)} title={episodeName || '课程内容'} />}
    </>
  )
}

const documentOf = (content: string) => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1.0">
<style>
html, body { margin: 0; }
body { font-family: sans-serif; font-size: 14px; line-height: 1.6; color: #333; padding: 8px 16px; }
p { margin-bottom: 12px; margin-top: 0; }
ul, ol { padding-left: 24px; margin: 8px 0 12px; }
li { margin-bottom: 6px; }
h1,h2,h3,h4,h5,h6 { margin-top: 16px; margin-bottom: 8px; }
</style>
</head>
<body>${content}</body>
</html>`
