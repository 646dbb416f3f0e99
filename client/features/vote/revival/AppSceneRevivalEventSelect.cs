namespace Quorel.Features.Vote.Revival;

/// <summary>
/// The screen of encores: old events that can be played again. One encore runs at a time, and when it is done the
/// player can choose another.
/// </summary>
[ScreenOf(AppSceneType.SceneType.RevivalEventSelect)]
public sealed class AppSceneRevivalEventSelect()
    : AppScene<AppSceneRevivalEventSelect>(TagName, Texts.RevivalEventSel,
        Texts.Event, Texts.D_Event, Texts.D_Program, Texts.D_EventPointName)
{
    public static readonly Tag TagName = new("RevivalEventSelect");
    const string BANNER03_IMG = "Img/Banner03/Banner03_{0:000}.png",
        BANNER03_IMG_DEFAULT = "Img/Banner03/Banner03_000.png";
    const TutorialSubDef.ScreenType Guide = TutorialSubDef.ScreenType.RevivalEvent_Choice;

    readonly TutorialSubManager m_subTutorial = new(Guide, TagName);
    RevivalEventSelectMain m_revivalEventSelectMain = null!;

    public static string GetBannerPath(int event_id) =>
        SysMaster.GetEventObjectPassEventId(event_id) is { } row
            ? string.Format(BANNER03_IMG, row.event_resource_no)
            : BANNER03_IMG_DEFAULT;

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(RevivalEventSelectMain.Path, "", TagName);
        SysDownload.DownloadAll(TagName, RevivalEventSelectItem.Path,
            RevivalEventSelectDialogGetMember.Path, BANNER03_IMG_DEFAULT);
        foreach (var row in SysMaster.Instance.m_event_revival ?? [])
        {
            SysDownload.Download(GetBannerPath(row.event_id), TagName);
            SysDownload.CreateGetEventRewardList(row.event_id, TagName);
        }
        m_subTutorial.DownloadResource();
        yield return null;
    }

    public override IEnumerator Init()
    {
        m_revivalEventSelectMain = ScreenPage.Open<RevivalEventSelectMain>(RevivalEventSelectMain.Path,
            "", TagName, ScreenType.Mypage_Top);
        m_subTutorial.Init();
        m_revivalEventSelectMain.Initialize();
        yield break;
    }

    public override void UpdateStart() => m_revivalEventSelectMain.In();

    /// <summary>Shows the help pages, which count as seen when they are closed for the first time.</summary>
    public void SubTutorialIn() => m_subTutorial.In(finishDel: null, SysRequestTutorial.IsHelpUnseen((int)Guide));
}
