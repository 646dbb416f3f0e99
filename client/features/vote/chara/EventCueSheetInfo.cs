/*
 * Takes the two cue sheets of a ballot through download, loading, playing and removal. The profile
 * downloads DownloadPaths first, calls AddCueSheet before the cut-in comes in, and calls
 * RemoveCueSheet when the cut-in has gone out or the page itself goes.
 */
namespace Quorel.Features.Vote.Chara;

/// <summary>The sounds of voting: the candidate's voice and the effects.</summary>
public sealed class EventCueSheetInfo(int chara_id)
{
    const string VoiceCue = "1";
    readonly SysSound.CueSheetInfo m_cueSheetInfoChara = SysSound.GetEventVoteVoice(chara_id),
        m_cueSheetInfoSe = SysSound.GetEventVoteSe();

    public string CharaCueSheetName => m_cueSheetInfoChara.cueSheetName;

    /// <summary>
    /// A bank and a stream for each of the two sheets, so four paths.
    /// </summary>
    public string[] DownloadPaths =>
        [.. Sheets.SelectMany(static sheet => new[] { sheet.cueSheetBankDownloadPath,
            sheet.cueSheetStreamDownloadPath })];

    SysSound.CueSheetInfo[] Sheets => [m_cueSheetInfoChara, m_cueSheetInfoSe];

    public void AddCueSheet()
    {
        foreach (var sheet in Sheets)
            AppCueSheetManager.LoadSheet(sheet);
    }

    public void RemoveCueSheet()
    {
        foreach (var sheet in Sheets) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
    }

    /// <summary>
    /// Stays silent if the manager or the sheet is missing.
    /// </summary>
    public void PlaySe(string cue) =>
        AppCueSheetManager.Instance?.getCueSheet(m_cueSheetInfoSe.cueSheetName)?.playSe(cue);
    public void PlayVoice() => AppCueSheetManager.Instance?.getCueSheet(CharaCueSheetName)?.playVoice(VoiceCue);
}
