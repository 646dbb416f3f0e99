namespace Quorel.Features.Vote.Select;

/// <summary>How a vote goes: by itself at the first visit, later when the player asks.</summary>
public sealed class EventVoteChrSelectTutorialSub
{
    const TutorialSubDef.ScreenType Guide = TutorialSubDef.ScreenType.YellEvent_02;
    readonly TutorialSubManager m_tutorial = new(Guide, AppSceneEventVoteChrSelect.TagName);
    bool isInit;

    public void DownloadResource() => m_tutorial.DownloadResource();

    /// <param name="send">Only when the player hasn't seen it, and then it counts as seen.</param>
    public void In(Action? finish, bool send)
    {
        if (send && !SysRequestTutorial.IsSub((int)Guide)) return;
        if (!isInit) m_tutorial.Init();
        isInit = true;
        m_tutorial.In(finish, send);
    }
}
