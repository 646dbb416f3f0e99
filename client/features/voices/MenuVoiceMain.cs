/*
 * Switches between two panels, m_select and m_list: ShowSelection and ShowLines each activate one
 * and deactivate the other. Both panels draw on the shared Data, which also collects the new lines
 * heard since the last report. Going back runs through ReportPlayed, and Init hands the same
 * method to BeforeLeave.
 */
namespace Quorel.Features.Voices;

/// <summary>The page for voice lines: first the choice of a character, then all lines of that character.</summary>
public sealed class MenuVoiceMain : GuidedPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Voice";

    [Authored] MenuVoiceMainSelect m_select = null!;
    [Authored] MenuVoiceMainList m_list = null!;

    public static MenuVoiceMain Instance => GetOpenPage<MenuVoiceMain>();
    public MenuVoiceMainList List => m_list;
    public MenuVoiceDataList Data { get; private set; } = null!;

    /// <summary>
    /// Data comes first, since both panels draw on it. m_list.Init must precede either view, as
    /// even ShowSelection calls m_list.Out, which needs the voice player made there. A charaId of 0
    /// or less opens the choice.
    /// </summary>
    public void Init(int charaId)
    {
        Data = new();
        BeforeLeave = ReportPlayed;
        m_select.SetUp();
        m_list.Init(Data);
        if (charaId > 0) ShowLines(charaId);
        else ShowSelection();
    }

    /// <summary>Goes back to the choice of a character, with the same troupe in front.</summary>
    public void BackSelect() => ReportPlayed(() => PageCover.ChangePage(PageCover.Direction.Down, () =>
    {
        StaticMenu.Instance?.ClearDelegate();
        ShowSelection();
    }));

    void ShowSelection()
    {
        // Read before m_list.Out, which sets CharaId to 0. If no character record is found, the
        // Spring troupe is shown.
        int troupe = SysMaster.GetCharaObject(m_list.CharaId)?.team_type ?? (int)Sys.TeamType.Spring;
        m_list.Out();
        m_select.Object.Active = true;
        m_list.Object.Active = false;
        StaticMenu.Instance?.SetTitleBarText(Vo_Title01.Text(),
            Vo_Title01_FlowText01.Text(), Vo_Title01_FlowText02.Text());
        Show(Vo_NaviText.Text());
        m_select.Show(troupe);
    }

    public void Open(int charaId) =>
        SysDownload.DownloadThen(this, AppSceneMenuVoice.TagName, [SysPath.GetCard20(charaId, variationID: 1)],
            () => PageCover.ChangePage(PageCover.Direction.Up, () => ShowLines(charaId)));

    void ShowLines(int charaId)
    {
        m_select.Object.Active = false;
        m_list.Object.Active = true;
        StaticMenu.Instance?.SetTitleBarText(Vo_Title01.Text(),
            Vo_Title01_FlowText03.Text(), Vo_Title01_FlowText02.Text());
        StaticMenu.Instance?.AddDelegate(BackSelect);
        // The balloon holds dots until ShowHeardLine puts a played line there.
        Show("...", charaId);
        m_list.SetUp(charaId);
    }

    /// <summary>Shows the whole line in the speech balloon, and notes that the player has heard it.</summary>
    public void ShowHeardLine(MenuVoiceDataList.ItemData voice)
    {
        Data.MarkPlayed(voice);
        Show(voice.mVoice.serif, voice.mVoice.chara_id);
    }

    /// <summary>
    /// With nothing newly heard, onReported runs at once without a request. Otherwise the ids are
    /// sent, and only success clears them and goes on, so after a failure they remain for the next
    /// report.
    /// </summary>
    void ReportPlayed(Action onReported)
    {
        m_list.Stop();
        if (Data.PlayedList.Count == 0) onReported();
        else SysRequestVoice.Read([.. Data.PlayedList], SysRequest.OnSuccess(() =>
        {
            Data.ClearPlayed();
            onReported();
        }));
    }
}
