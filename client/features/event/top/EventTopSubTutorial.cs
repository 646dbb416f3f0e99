namespace Quorel.Features.Event.Top;

/// <summary>
/// The help for a kind of event, which opens by itself at the first visit, and later when the player asks for it.
/// </summary>
public sealed class EventTopSubTutorial(TutorialSubDef.ScreenType screen)
{
    readonly TutorialSubManager m_subTutorial = new(screen, AppSceneEventTop.TagName);
    bool m_isSub = SysRequestTutorial.IsHelpUnseen((int)screen);
    bool IsUnseen { get => m_isSub; set => m_isSub = value; }

    public void DownLoad() => m_subTutorial.DownloadResource();
    public void Init() => m_subTutorial.Init();

    public void FirstTimeIn()
    {
        if (IsUnseen) In();
    }

    public void In() => m_subTutorial.In(() => IsUnseen = false, IsUnseen);
}
