namespace Quorel.Features.Vote.Select;

/// <summary>The help pages about votes, shown at the first visit, and later when the player asks.</summary>
public sealed class EventVoteChrSelectTutorialSub
{
    const TutorialSubDef.ScreenType Guide = TutorialSubDef.ScreenType.YellEvent_02;
    readonly TutorialSubManager m_tutorial = new(Guide, AppSceneEventVoteChrSelect.TagName);
    bool isInit;

    public void DownloadResource() => m_tutorial.DownloadResource();

    /// <param name="isAutomatic">Whether to show the pages only to a player who hasn't seen them yet, and to record
    /// them as seen.</param>
    public void In(Action? finish, bool isAutomatic)
    {
        if (isAutomatic && !SysRequestTutorial.IsHelpUnseen((int)Guide)) return;
        if (!isInit) m_tutorial.Init();
        isInit = true;
        m_tutorial.In(finish, isAutomatic);
    }
}
