namespace Quorel.Ui.Widgets;

/// <summary>
/// Lets a sheet of paper end below the last row of the list on it, when the sheet is higher than the list needs. The
/// sheet is never shorter than in the lowest windows.
/// </summary>
public sealed class SheetEnd : Component
{
    const float Margin = 24;

    [Authored] public float m_shortest;
    EdgeAnchors m_edges = null!;
    Widget m_paper = null!;
    List<UIScrollViewCameraBase> m_lists = [];
    Vector2 m_windowSize;
    float m_paperEnd;

    protected override void Begin()
    {
        m_edges = Object.Get<EdgeAnchors>()!;
        m_paper = Object.Get<Widget>()!;
        m_lists = [.. Object.Parent!.FindAll<UIScrollViewCameraBase>()];
    }

    /// <summary>Measures again, because the anchors have stretched the paper.</summary>
    protected override void Shown() => m_windowSize = default;

    protected override void AfterTick(float step)
    {
        float paperEnd = float.MaxValue;
        foreach (var list in m_lists)
            if (list.Object.ActiveInScene && list.End is { } listEnd)
                paperEnd = Math.Min(paperEnd, Object.Parent!.FromScenePoint(listEnd).Y - Margin);
        var windowSize = Canvas.Current.Size;
        if (paperEnd == m_paperEnd && windowSize == m_windowSize) return;
        m_paperEnd = paperEnd;
        m_windowSize = windowSize;
        m_edges.Follow();
        float top = Object.Position.Y + m_paper.Height / 2;
        float neededHeight = paperEnd == float.MaxValue ? m_paper.Height : Math.Max(m_shortest, top - paperEnd);
        float height = Math.Min(m_paper.Height, neededHeight);
        m_paper.Height = height;
        // The paper keeps its upper edge.
        Object.Position = Object.Position with { Y = top - height / 2 };
    }
}
