using Quorel.Engine.Sound;

namespace Quorel.Features.Cutscene.Services;

public abstract partial class ReelCueBaseManager
{
    /// <summary>Plays the cue of one event or clip. A cue that isn't there stays silent.</summary>
    /// <param name="fadeIn">The seconds in which the cue fades in, the first time that it plays.</param>
    internal class ReelSoundData(ReelPlayData? data, float fadeIn)
    {
        public enum PlayType { NONE, SE, BGM, VOICE }

        readonly PlayType m_playType = Enum.TryParse<PlayType>(data?.playType,
            ignoreCase: true, out var playType) ? playType : PlayType.NONE;
        readonly AppCueSheet? m_sheet = data == null ? null : AppCueSheetManager.Instance?.getCueSheet(data.cueSheet);
        Playback m_playBack;
        float m_volume = 1, m_seek, m_fadeOut;
        protected float m_fadeIn = fadeIn;

        AppCueSheet? Sheet =>
            data != null && m_sheet.LiveOrNull() is { } liveSheet && liveSheet.IsCueName(data.cueName)
                ? liveSheet
                : null;

        /// <summary>Whether the cue has ended, was stopped or never began.</summary>
        internal bool HasEnded => Sheet != null && !m_playBack.IsPlaying && !m_playBack.IsPaused;
        public bool IsStateRemoved => HasEnded;

        /// <summary>Sets the volume of the next playback.</summary>
        public void SetVolume(float volume) => m_volume = volume;

        /// <summary>Sets the second of the cue at which the next playback starts.</summary>
        public void SetSeek(float seconds) => m_seek = seconds;
        public void SetFadeOut(float seconds) => m_fadeOut = seconds;

        public void Play()
        {
            if (Sheet is not { } sheet) return;
            sheet.setSeek(m_seek);
            sheet.setFadeInTime(m_fadeIn);
            sheet.setFadeOutTime(m_fadeOut);
            m_playBack = m_playType switch
            {
                PlayType.SE => sheet.playSeReel(data!.cueName, m_volume),
                PlayType.BGM => sheet.playBgmReel(data!.cueName, m_volume),
                PlayType.VOICE => sheet.playVoiceReel(data!.cueName, m_volume),
                _ => default,
            };
            // All cues share the sheet, so the next one must not begin with these settings.
            sheet.resetSeek();
            sheet.InitStatus();
            m_fadeIn = 0;
        }

        public void Stop(bool force = false) => Sheet?.stop(m_playBack, force);
        public void Pause() => Sheet?.pause(m_playBack);
        public void Resume() => Sheet?.resume(m_playBack);

        /// <summary>Stops the latest playback of the same cue, whichever event or clip began it.</summary>
        public void StopCue() => Sheet?.stop(data!.cueName);

        /// <summary>
        /// Changes the volume of the latest playback of the same cue, whichever event or clip began it.
        /// </summary>
        public void ChangeVolume() => Sheet?.changePlayingVolume(data!.cueName, m_volume * m_playType switch
        {
            PlayType.SE => SysOption.GetOptionVolumeSe(),
            PlayType.BGM => SysOption.GetOptionVolumeBgm(),
            PlayType.VOICE => SysOption.GetOptionVolumeVoice(),
            _ => 0,
        });
    }
}
