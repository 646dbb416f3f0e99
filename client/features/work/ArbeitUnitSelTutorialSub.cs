/*
 * Shows the help only while the server data counts it as unseen; both public methods check this
 * when called, so nothing is loaded or opened for a player who has seen it.
 */
using Guide = Quorel.Features.Tutorial.TutorialSubDef.ScreenType;

namespace Quorel.Features.Work;

/// <summary>The page's help, which each player sees once.</summary>
public sealed class ArbeitUnitSelTutorialSub(Tag tagName)
{
    readonly TutorialSubManager m_tutorial = new(Guide.Arbeit, tagName);

    static bool IsDue => SysRequestTutorial.IsHelpUnseen((int)Guide.Arbeit);

    public void DownloadResource()
    {
        if (IsDue) m_tutorial.DownloadResource();
    }

    public void In()
    {
        if (!IsDue) return;
        m_tutorial.Init();
        m_tutorial.In(finishDel: null, reportsAsSeen: true);
    }
}
