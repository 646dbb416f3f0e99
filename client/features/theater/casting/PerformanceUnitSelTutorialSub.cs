using static Quorel.Features.Tutorial.TutorialSubDef.ScreenType;

namespace Quorel.Features.Theater.Casting;

/// <summary>The pages that explain at the first visit how a play is cast.</summary>
public sealed class PerformanceUnitSelTutorialSub(Tag tagName)
{
    /// <summary>The pages that explain the casting; null when the player has read them.</summary>
    readonly TutorialSubManager? m_tutorial = TutorialSubManager.CreateIfUnseen(Show_UnitSel, tagName);

    public void DownloadResource() => m_tutorial?.DownloadResource();
    public void Init() => m_tutorial?.Init();

    /// <param name="onClosed">Called when the pages are closed, or at once when there are none.</param>
    public void In(Action onClosed)
    {
        if (m_tutorial == null) onClosed();
        else m_tutorial.In(onClosed, reportsAsSeen: true);
    }
}
