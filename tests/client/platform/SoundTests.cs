/*
 * Plays small generated cue sheets through the real sound code and checks sheets, background music
 * and timeline sounds. The constructor writes the banks to the private folder, from which the
 * managers load them by name. Time passes only when a test runs frames or fills samples from the
 * mixer, so positions and fades can be reckoned exactly. Results come from the states of cues or
 * from the loudness of a sample. The player's jukebox choice lives in the save data, so tests of
 * music set it first.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Engine.Sound;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Clips;
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;
using Quorel.Platform.Sound;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class SoundTests : IDisposable
{
    readonly TestScene m_testScene = new();
    readonly AppCueSheetManager m_sheets;
    readonly AppBgmManager m_music;

    public SoundTests()
    {
        new SceneObject("Resource").Add<AppSaveDataManager>();
        var application = new SceneObject("Application");
        m_sheets = application.Add<AppCueSheetManager>();
        m_music = application.Add<AppBgmManager>();
        // The waits in the tests rely on these lengths: effects last 0.5 s, page music 5 s and
        // jukebox songs 1 s.
        WriteSheet(BasicSheetName, seconds: 0.5, FirstCue, SecondCue);
        WriteSheet(MusicSheetName, seconds: 5, LessonMusicCue, UsualMusicCue);
        foreach (int song in (int[])[3, 5, 8]) WriteSheet(SheetOfSong(song), seconds: 1, $"jukebox{song}_1");
    }

    /// <summary>The two sounds of the basic sheet, each half a second long.</summary>
    const string FirstCue = "1", SecondCue = "2";

    /// <summary>The cues of the music on the board of plays and in the menu.</summary>
    const string LessonMusicCue = "4", UsualMusicCue = "11";

    /// <summary>The sheets with the sounds of buttons and with the music of pages.</summary>
    const string BasicSheetName = "Sound001_001_001", MusicSheetName = "Sound003_001_001";

    /// <summary>
    /// Pads the number to at least three digits: 5 gives Sound007_001_005, while 1005 keeps its
    /// four digits.
    /// </summary>
    static string SheetOfSong(int song) => $"Sound007_001_{song:000}";

    public void Dispose() => m_testScene.Dispose();

    void WriteSheet(string sheet, double seconds, params string[] cueNames)
    {
        // The folder is the first eight characters of the name, so Sound001_001_001 lies in
        // Sound001.
        string sheetFolder = sheet[.."Sound000".Length];
        // ToLowerInvariant applies to the last string alone. The private folder and
        // "Asset/resource/" keep their case, which matters where file names are case-sensitive.
        var path = AppPath.Private + "Asset/resource/" + $"Sound/{sheetFolder}/{sheet}.bank".ToLowerInvariant();
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        const string effects = "Sound001", pageMusic = "Sound003";
        var kind = sheet.StartsWith(effects) ? CueKind.Effect : CueKind.Music;
        // Only page music loops by itself. A jukebox song ends after its second, so if it is heard
        // for longer, the music manager must have started it again.
        bool isLooped = sheet.StartsWith(pageMusic);
        var cues = cueNames.Select(cueName => new Cue(cueName, kind, StreamNumber: 0, SoundIndex: 0, Loops: isLooped));
        // The wave is one constant value, 0.2, so a single sample is enough to tell the loudness.
        // Half a second at a rate of 8000 makes 4000 samples. The cues of a sheet share this one
        // wave.
        CueSheet.Write(file, [.. cues], [],
            [Wave.Pack(rate: 8000, [[.. Enumerable.Repeat(0.2f, (int)(8000 * seconds))]])]);
    }

    /// <summary>
    /// Splits the time into ten frames, so 0.3 s runs as ten steps of 0.03 s and fades and song
    /// changes get several updates.
    /// </summary>
    void PassSeconds(double seconds)
    {
        m_testScene.RunFrames(10, seconds / 10);
    }

    /// <summary>
    /// Each use asks the manager for the sheet again. The first call loads it and later ones return
    /// the same object.
    /// </summary>
    AppCueSheet BasicSheet => m_sheets.addCueSheetList(BasicSheetName, path: "Sound001/Sound001_001_001")!;

    /// <summary>The songs that play now.</summary>
    string GetPlayingSongs() =>
        string.Join(' ',
            m_testScene.Scene.Root.FindAll<AppCueSheet>()
                .SelectMany(sheet => sheet.GetCueNameList()!
                    .Where(cue => sheet.getCueState(cue) == AppCueSheet.CueState.Playing)));

    /// <summary>
    /// A zero leaves a slot without a song. With three zeros, the music that a screen asks for is
    /// played.
    /// </summary>
    static void ChooseSongs(int firstSong, int secondSong, int thirdSong)
    {
        AppSaveDataManager.SetInt("Option_Jukebox_1", firstSong);
        AppSaveDataManager.SetInt("Option_Jukebox_2", secondSong);
        AppSaveDataManager.SetInt("Option_Jukebox_3", thirdSong);
    }

    [Fact]
    public void A_sheet_is_loaded_once_and_known_by_its_name()
    {
        // No bank was written for this name, and a missing sheet gives null. Below, a sheet that
        // is already loaded is found by its name, whatever path is given.
        Assert.Null(m_sheets.addCueSheetList("Sound001_001_009", path: "Sound001/Sound001_001_009"));
        Assert.Same(BasicSheet, m_sheets.addCueSheetList(BasicSheetName, path: "elsewhere"));
        Assert.Equal([FirstCue, SecondCue], BasicSheet.GetCueNameList()!);
        Assert.Equal("Sound012_005_001", SysSound.GetRankUpSe().cueSheetName);
        Assert.Equal("Sound/Sound012/Sound012_005_001.stream", SysSound.GetRankUpSe().cueSheetStreamDownloadPath);
        Assert.Equal("Sound008_001_012",
            SysSound.GetMyPageVoice(yearCount: 3, charaId: 12, Sys.MypageVoiceType.General).cueSheetName);
        Assert.Equal("Sound008_301_012", SysSound.GetMyPageVoice(yearCount: 3, charaId: 12).cueSheetName);
        Assert.Equal("Sound007_001_1005", SysSound.GetMusic(1005).cueSheetName);
    }

    [Fact]
    public void Ends_are_heard_of_by_the_name_of_the_cue()
    {
        var log = new List<string>();
        // An unknown cue reports its end at once, so that a caller waiting for it is not stuck.
        // The reel's callback must stay silent although its sound lasts 0.5 s and 0.9 s pass in
        // this test.
        BasicSheet.playSe("nobody", () => log.Add("unknown"));
        BasicSheet.playBgmReel(SecondCue, volumeInScene: 1, () => log.Add("never"));
        Assert.Equal(["unknown"], log);

        BasicSheet.playSe(FirstCue, () => log.Add("first"));
        PassSeconds(0.3);
        // Restarts the cue at 0.3 s without a callback. The first start would have ended at 0.5 s,
        // but the cue now lasts until 0.8 s. So nothing is logged at 0.6 s, and the callback of
        // the first start is called by 0.9 s.
        BasicSheet.playSe(FirstCue);
        PassSeconds(0.3);
        Assert.Equal(["unknown"], log); // the second start of the cue goes on
        PassSeconds(0.3);
        Assert.Equal(["unknown", "first"], log);
    }

    [Fact]
    public void A_start_position_stays_until_a_stop()
    {
        const float startSeconds = 0.2f;
        const int startMilliseconds = 200;
        // The position applies to the starts that follow, here of both cues, and a pause does not
        // clear it. After the stop, the cue starts from 0 again. No frames run in between, so the
        // times are exact.
        BasicSheet.setSeek(startSeconds);
        BasicSheet.playSe(FirstCue);
        BasicSheet.pause(FirstCue);
        BasicSheet.playSe(SecondCue);
        Assert.Equal(startMilliseconds, BasicSheet.getTime(FirstCue));
        Assert.Equal(startMilliseconds, BasicSheet.getTime(SecondCue));
        BasicSheet.stop(FirstCue);
        BasicSheet.playSe(FirstCue);
        Assert.Equal(0, BasicSheet.getTime(FirstCue));
    }

    [Fact]
    public void The_players_songs_play_in_turn_unless_a_screen_insists()
    {
        // Song 3 is chosen twice and gets two turns, which gives 3, 3, 8 and then 3 again.
        ChooseSongs(firstSong: 3, secondSong: 3, thirdSong: 8);
        m_music.PlayStart(AppBgmManager.BgmType.Cue11);
        var playedSongs = new List<string> { GetPlayingSongs() };
        for (int i = 0; i < 3; i++)
        {
            // A little more than the length of a song, so that each round moves on by exactly one.
            PassSeconds(1.05);
            playedSongs.Add(GetPlayingSongs());
            m_music.PlayStart(AppBgmManager.BgmType.Cue11); // another screen opens
        }
        Assert.Equal(["jukebox3_1", "jukebox3_1", "jukebox8_1", "jukebox3_1"], playedSongs);

        m_music.PlayStart(AppBgmManager.BgmType.Cue11, ignoresJukebox: true);
        // Leaves time for the song to fade out, since a cue that is still fading could be listed
        // as playing too.
        PassSeconds(0.6);
        Assert.Equal(UsualMusicCue, GetPlayingSongs());
        // Without isAll, the sheet of the song survives although the song has stopped. With it,
        // even the sheet of the current music goes.
        m_sheets.RemoveCueSheet(isAll: false);
        Assert.NotNull(m_sheets.getCueSheet(SheetOfSong(3)));
        m_sheets.RemoveCueSheet(isAll: true);
        Assert.Null(m_sheets.getCueSheet(MusicSheetName));
    }

    [Fact]
    public void The_music_of_an_act_repeats_until_another_comes()
    {
        ChooseSongs(firstSong: 0, secondSong: 0, thirdSong: 0);
        m_music.PlayStart(SheetOfSong(5));
        // The song lasts 1 s and its cue does not loop, so hearing it after 2.5 s proves the
        // repetition.
        PassSeconds(2.5);
        Assert.Equal("jukebox5_1", GetPlayingSongs());
        m_music.PlayStart(AppBgmManager.BgmType.Cue4);
        PassSeconds(0.6);
        Assert.Equal(LessonMusicCue, GetPlayingSongs());
        Assert.Null(m_sheets.getCueSheet(SheetOfSong(5)));

        // Lets the music get well past its beginning. If the second request restarted it, the time
        // would fall back to 0.
        PassSeconds(1);
        long timeBefore = m_sheets.getCueSheet(MusicSheetName)!.getTime(LessonMusicCue);
        m_music.PlayStart(AppBgmManager.BgmType.Cue4);
        Assert.Equal(timeBefore, m_sheets.getCueSheet(MusicSheetName)!.getTime(LessonMusicCue));
    }

    /// <summary>The next scene may play from the same cue sheet as the page that leads to it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pages_music_is_heard_until_the_next_screen_is_seen(bool isShared)
    {
        string song = SheetOfSong(5);
        ChooseSongs(firstSong: 0, secondSong: 0, thirdSong: 0);
        m_music.PlayStart(song);
        // PlayStop does not silence the song, which still repeats 2.5 s later. It ends with
        // StopMusicOfClosedScreen.
        m_music.PlayStop(song);
        PassSeconds(2.5);
        Assert.Equal("jukebox5_1", GetPlayingSongs());
        // A second request for the sheet, as from the next scene, must keep it loaded when the
        // page's music lets go of it.
        if (isShared) m_sheets.addCueSheetList(song);
        m_music.StopMusicOfClosedScreen();
        PassSeconds(0.6);
        Assert.Equal(isShared, m_sheets.getCueSheet(song) != null);
        // Music that the next screen asks for plays on, also when the game began anew meanwhile.
        foreach (bool isRestarted in (bool[])[false, true])
        {
            m_music.PlayStart(AppBgmManager.BgmType.Cue4);
            m_music.StopWithNextScreen();
            if (isRestarted) m_music.BgmReset();
            // Asking for the same music again must cancel the stop that was announced, or the call
            // below would silence the new screen.
            m_music.PlayStart(AppBgmManager.BgmType.Cue4);
            m_music.StopMusicOfClosedScreen();
            PassSeconds(0.6);
            Assert.Equal(LessonMusicCue, GetPlayingSongs());
        }
    }

    [Fact]
    public void A_piece_that_comes_back_while_it_fades_goes_on_repeating()
    {
        ChooseSongs(firstSong: 0, secondSong: 0, thirdSong: 0);
        m_music.PlayStart(SheetOfSong(5));
        PassSeconds(0.3);
        m_music.PlayStart(SheetOfSong(5));
        PassSeconds(2.4);
        Assert.Equal("jukebox5_1", GetPlayingSongs());
        // If the song played twice at once, it would be twice as loud.
        var samples = new float[2000];
        SoundSystem.Current!.Mixer.Fill(samples);
        const float loudnessOfOneSong = 0.1f;
        // One song of 0.2 comes out at 0.1, so two at once would give 0.2, far beyond the
        // tolerance of 0.02.
        Assert.Equal(loudnessOfOneSong, samples[^1], 0.02f);
    }

    sealed class Cues : TimelineCueSoundBase;

    /// <summary>
    /// The expected values are shares of full loudness, half a second after the start and after the
    /// end. Fades of 1 s are then half done, which gives 0.5 for both. The voice gets them although
    /// its data asks for none, while a sound without fades is at 1 straight away and at 0 after its
    /// end.
    /// </summary>
    [Theory]
    [InlineData("voice", false, 0.5f, 0.5f)]
    [InlineData("sound", true, 0.5f, 0.5f)]
    [InlineData("sound", false, 1, 0)]
    public void Voices_of_timelines_come_and_go_gradually_even_unasked(
        string soundKind, bool hasFades, float expectedStart, float expectedEnd)
    {
        // Five seconds are enough for the sound to outlast the two seconds that are measured.
        WriteSheet("Sound001_001_002", seconds: 5, "1");
        var host = new SceneObject("Host").Add<TimelineManager>();
        host.Sound.AddFromAsset(new TimelineSoundAsset
        {
            dataList = [new() { id = 3, playType = "se", cueSheet = "Sound001/Sound001_001_002", cueName = "1" }],
        }, new Cues());
        host.Voice.AddFromAsset(new TimelineVoiceAsset
        {
            dataList = [new()
            {
                // The placeholder takes the character's id: charaNumber 1 picks the first of
                // charaIds, 2, which gives Sound001_001_002. The voice thus plays the sheet
                // written above, like the sound.
                id = 3, playType = "SE", cueSheet = "Sound001/Sound001_001_{0:000}", cueName = "1", charaNumber = 1
            }],
        }, new Cues(), charaIds: [2]);
        var cueData = new CustomCueBehaviour.Data
        {
            seId = 3, isFadeIn = hasFades, fadeInTime = 1, isFadeOut = hasFades, fadeOutTime = 1
        };
        var director = new SceneObject("Director").Add<DirectorHelper>();
        director.Load(new()
        {
            Duration = 5,
            Tracks = soundKind == "voice"
                ? [new CustomCueVoiceTrack
                {
                    Clips = [new() { Start = 1, Duration = 3, behaviour = new() { data = cueData } }]
                }]
                : [new CustomCueSoundTrack
                {
                    Clips = [new() { Start = 1, Duration = 3, behaviour = new() { data = cueData } }]
                }],
        });

        director.Evaluate(virtualTime: 1);
        // Each measurement moves the mixer on, so the order counts: the first ends 0.5 s into the
        // sound, the second at 1.5 s, when a fade of 1 s is over.
        float startLoudness = MeasureLoudness(seconds: 0.5), fullLoudness = MeasureLoudness(seconds: 1);
        // Jumps back to before the clip's start at 1, which leaves the clip and ends its sound.
        director.Evaluate(virtualTime: 0.5);
        Assert.Equal(expectedStart, MathF.Round(startLoudness / fullLoudness, 1));
        Assert.Equal(expectedEnd, MathF.Round(MeasureLoudness(seconds: 0.5) / fullLoudness, 1));

        static float MeasureLoudness(double seconds)
        {
            // Two samples are needed for each step of the rate. The last one gives the loudness at
            // the end of the time asked for.
            var samples = new float[(int)(seconds * Mixer.SampleRate) * 2];
            SoundSystem.Current!.Mixer.Fill(samples);
            return samples[^1];
        }
    }
}
