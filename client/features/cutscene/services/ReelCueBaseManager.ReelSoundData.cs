using Quorel.Engine.Sound;

namespace Quorel.Features.Cutscene.Services;

public abstract partial class ReelCueBaseManager
{
    /// <summary>Plays the cue of one event or clip. A cue that isn't there stays silent.</summary>
    internal sealed class ReelSoundData(ReelPlayData? data, AppCueSheet? sheet, CueOrder order)
    {
        public enum PlayType { NONE, SE, BGM, VOICE }

        readonly PlayType m_type = Enum.TryParse<PlayType>(data?.playType, true, out var type) ? type : PlayType.NONE;
        Playback m_playBack;

        AppCueSheet? Sheet => data != null && sheet.Live() is { } live && live.IsCueName(data.cueName) ? live : null;

        /// <summary>It has ended, was stopped, or never began.</summary>
        public bool IsStateRemoved => Sheet != null && !m_playBack.IsPlaying && !m_playBack.IsPaused;

        /// <param name="later">Seconds that have passed since it should have begun. Then it comes at once, not faded in.</param>
        public void Play(float later = 0)
        {
            if (Sheet is not { } cues) return;
            cues.setSeek(order.Start + later);
            cues.setFadeInTime(later > 0 ? 0 : order.FadeIn);
            cues.setFadeOutTime(order.FadeOut);
            m_playBack = m_type switch
            {
                PlayType.SE => cues.playSeReel(data!.cueName, order.Volume),
                PlayType.BGM => cues.playBgmReel(data!.cueName, order.Volume),
                PlayType.VOICE => cues.playVoiceReel(data!.cueName, order.Volume),
                _ => default,
            };
            // The sheet is everybody's: the next one begins without any of this.
            cues.resetSeek();
            cues.InitStatus();
        }

        public void Stop(bool force = false) => Sheet?.stop(m_playBack, force);
        public void Pause() => Sheet?.pause(m_playBack);
        public void Resume() => Sheet?.resume(m_playBack);

        /// <summary>The latest playback of the same cue, whoever began it.</summary>
        public void StopCue() => Sheet?.stop(data!.cueName);

        /// <summary>The latest playback of the same cue, whoever began it.</summary>
        public void ChangeVolume() => Sheet?.changePlayingVolume(data!.cueName, order.Volume * m_type switch
        {
            PlayType.SE => SysOption.GetOptionVolumeSe(),
            PlayType.BGM => SysOption.GetOptionVolumeBgm(),
            PlayType.VOICE => SysOption.GetOptionVolumeVoice(),
            _ => 0,
        });
    }
}
