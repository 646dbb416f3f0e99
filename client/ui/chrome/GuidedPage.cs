using Quorel.Features.Lesson;

namespace Quorel.Ui.Chrome;

/// <summary>
/// A page with a guide: a figure at the left edge, in front of a place in town, who says a line. The rest of the page
/// lies beside the figure.
/// </summary>
public abstract class GuidedPage : ScreenPage
{
    public const int HesterId = 41;

    /// <summary>The number of the picture, of all that a character has, on which Hester guides.</summary>
    const int GuidePicture = 1;

    [Authored] Picture m_figure = null!;
    [Authored] Label m_line = null!, m_speaker = null!;
    [Authored] Sprite m_plate = null!;

    readonly List<string> m_cueSheets = [];
    string m_lastCueSheet = "";

    /// <summary>
    /// The number of the voice cue that the guide, Hester, says when the page has come in; null for none.
    /// </summary>
    protected virtual int? GreetingCueNumber => null;

    /// <param name="sceneryName">The name of the scenery behind the page; empty for the drapes.</param>
    public static void Download(string path, string sceneryName, Tag tagName)
    {
        SysDownload.DownloadAll(tagName, path, LessonMainDataAsset.AssetPath,
            SysPath.GetCard20(HesterId, GuidePicture));
        SysDownload.Download(SysSound.GetNaviVoice(), tagName);
        if (sceneryName != "") Scenery.Download(sceneryName, tagName);
    }

    public void Show(string? line, int charaId = HesterId, int variationId = GuidePicture) =>
        Show(line, charaId, SysPath.GetCard20(charaId, variationId));

    public void Show(string? line, int charaId, string picture)
    {
        m_figure.Texture = AppResourceManager.Load<Texture>(picture, TagName);
        m_speaker.Text = SysString.GetCharaFirstName(charaId);
        LessonMainDataAsset.TintPlate(m_plate, charaId, TagName);
        m_line.Text = line ?? "";
        m_line.Object.GetOrAdd<LetterByLetter>().Play();
    }

    /// <summary>Plays a voice cue of the guide, Hester, unless the player has switched the guide's voice off.</summary>
    public void Say(int cue)
    {
        if (SysOption.IsOptionSystemVoice) Say(SysSound.GetNaviVoice(), cue);
        // The guide counts as the last speaker even when her voice is off, so the speaker before her may be heard
        // again.
        else m_lastCueSheet = "";
    }

    /// <summary>Plays a voice cue, unless its speaker is the one who spoke last.</summary>
    public void Say(SysSound.CueSheetInfo voice, int cue)
    {
        if (voice.cueSheetName == m_lastCueSheet) return;
        StopVoices();
        m_lastCueSheet = voice.cueSheetName;
        m_cueSheets.Add(m_lastCueSheet);
        AppCueSheetManager.Instance?.addCueSheetList(m_lastCueSheet,
            androidUseLowLatencyVoicePool: false, voice.cueSheetPath)
            ?.playVoice(cue.ToString());
    }

    protected override void OnEntered()
    {
        if (GreetingCueNumber is { } greetingCue) Say(greetingCue);
    }

    protected override void OnLeaving() => StopVoices();

    void StopVoices()
    {
        foreach (string sheet in m_cueSheets) AppCueSheetManager.Instance?.removeCueSheet(sheet);
        m_cueSheets.Clear();
    }

    protected override void Gone()
    {
        StopVoices();
        base.Gone();
    }
}
