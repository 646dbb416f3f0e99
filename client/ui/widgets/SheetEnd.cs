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
    float m_end;

    protected override void Begin()
    {
        (m_edges, m_paper) = (Object.Get<EdgeAnchors>()!, Object.Get<Widget>()!);
        m_lists = [.. Object.Parent!.FindAll<UIScrollViewCameraBase>()];
    }

    protected override void AfterTick(float step)
    {
        float end = float.MaxValue;
        foreach (var list in m_lists)
            if (list.Object.ActiveInScene && list.End is { } last)
                end = Math.Min(end, Object.Parent!.FromScenePoint(last).Y - Margin);
        var window = Canvas.Current.Size;
        if (end == m_end && window == m_windowSize) return;
        (m_end, m_windowSize) = (end, window);
        m_edges.Follow();
        float top = Object.Position.Y + m_paper.Height / 2,
            height = end == float.MaxValue ? m_paper.Height : Math.Min(m_paper.Height, Math.Max(m_shortest, top - end));
        m_paper.Height = height;
        Object.Position = Object.Position with { Y = top - height / 2 };
    }
}
