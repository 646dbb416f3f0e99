namespace Quorel.Features.Work;

public sealed partial class ArbeitSoundManager
{
    /// <summary>
    /// The music in the town, during the work and for the pay. In the town the music of the previous page goes on.
    /// </summary>
    public sealed class BGMData
    {
        const string ShiftMusicCue = "bgm_d01", Result = "jgl_d01";

        static readonly SysSound.CueSheetInfo s_shiftMusic = SysSound.GetInGameSeArbeitBgm();

        internal static IEnumerable<SysSound.CueSheetInfo> Sheets => [s_shiftMusic];

        public void PlayBGM() => AppBgmManager.Instance?.PlayStart(AppBgmManager.TownMusic, ignoresJukebox: true);
        public void StopBGM() => AppBgmManager.Instance?.PlayStop();
        public void PlayGameBGM() => Sheet(s_shiftMusic)?.playBgm(ShiftMusicCue);
        public void StopGameBGM() => Sheet(s_shiftMusic)?.stop(ShiftMusicCue);
        public void PauseGameBGM() => Sheet(s_shiftMusic)?.pause(ShiftMusicCue);
        public void ResumeGameBGM() => Sheet(s_shiftMusic)?.resume(ShiftMusicCue);
        public void PlayResult() => Sheet(s_shiftMusic)?.playBgm(Result);
        public void StopResult() => Sheet(s_shiftMusic)?.stop(Result);
    }

    public sealed class SEData
    {
        const string CountdownCue = "se_d01", ShiftEndCue = "se_d03", HeartPopsCue = "se_d04", CoinCue = "se_d05",
            PresentCue = "se_d06", JumpToPlaceCue = "se_d07", PlaceInfoCue = "se_d08", StepsCue = "se_d09",
            CoinCountCue = "1";

        static readonly SysSound.CueSheetInfo s_shiftSounds = SysSound.GetInGameSeArbeitSe(),
            s_resultSounds = SysSound.GeResultSe(), s_showSounds = SysSound.TheaterSounds;

        internal static IEnumerable<SysSound.CueSheetInfo> Sheets => [s_shiftSounds, s_resultSounds, s_showSounds];

        public void PlayCountDown() => Play(CountdownCue, priority: 40);
        public void PlayGameEnd() => Play(ShiftEndCue, priority: 50);
        public void PlayPopHeart() => Play(HeartPopsCue, priority: -10);
        public void PlayGetCoin(int streak) => PlayHit(CoinCue, streak);
        public void PlayGetItem(int streak) => PlayHit(PresentCue, streak);
        public void PlayWarp() => Play(JumpToPlaceCue, priority: 10);
        public void PlayDispSpot() => Play(PlaceInfoCue, priority: 10);
        public void PlayWalk() => Play(StepsCue, priority: -10);

        /// <summary>Plays the sound of coins that are counted, until <see cref="StopCoin"/>.</summary>
        public void PlayCoin() => Sheet(s_resultSounds)?.playSe(CoinCountCue);
        public void StopCoin() => Sheet(s_resultSounds)?.stop(CoinCountCue);

        static void Play(string cue, int priority) => Sheet(s_shiftSounds)?.playSe(cue, priority);

        /// <param name="streak">The number of the hit in its run. The tune climbs with each hit.</param>
        static void PlayHit(string cue, int streak)
        {
            Play(cue, priority: 10);
            if (streak > 1) Sheet(s_showSounds)?.playSe($"run-{streak}");
        }
    }

    /// <summary>Plays what the two actors call out during a shift.</summary>
    /// <param name="charaIds">The left and the right actor.</param>
    public sealed class VoiceManager(int[] charaIds)
    {
        const string SetOutVoice = "arbeit01", ReturnVoice = "arbeit02", HurryVoice = "arbeit03";

        readonly SysSound.CueSheetInfo[] m_voiceList = [.. charaIds.Select(SysSound.GetInGameVoice)];

        internal IEnumerable<SysSound.CueSheetInfo> Sheets => m_voiceList;

        SysSound.CueSheetInfo LeftActor => m_voiceList[0];

        /// <summary>Lets the left actor call as the two set out; <see cref="PlayEnd"/> is for their return.</summary>
        public void PlayStart() => PlayVoice([LeftActor], SetOutVoice);
        public void PlayEnd() => PlayVoice([LeftActor], ReturnVoice);

        /// <summary>Lets both actors call that time is running out.</summary>
        public void PlayCountDown() => PlayVoice(m_voiceList, HurryVoice);

        static void PlayVoice(IEnumerable<SysSound.CueSheetInfo> sheets, string cue)
        {
            foreach (var sheet in sheets) Sheet(sheet)?.playVoice(cue);
        }
    }
}
