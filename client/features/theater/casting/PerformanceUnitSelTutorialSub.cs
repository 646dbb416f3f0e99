using static Quorel.Features.Tutorial.TutorialSubDef.ScreenType;

namespace Quorel.Features.Theater.Casting;

/// <summary>How a play is cast: pages for the first visit.</summary>
public sealed class PerformanceUnitSelTutorialSub(Tag tagName)
{
    /// <summary>Null for whoever has read them.</summary>
    readonly TutorialSubManager? m_tutorial = TutorialSubManager.Due(Show_UnitSel, tagName);

    public void DownloadResource() => m_tutorial?.DownloadResource();
    public void Init() => m_tutorial?.Init();

    /// <param name="result">Runs when they are closed, or at once.</param>
    public void In(Action result)
    {
        if (m_tutorial == null) result();
        else m_tutorial.In(result, true);
    }
}
