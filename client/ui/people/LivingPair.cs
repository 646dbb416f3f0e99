namespace Quorel.Ui.People;

/// <summary>
/// A place for one figure. When another one takes its place, the old figure leaves while the new one comes in front,
/// and for a moment the two look at each other.
/// </summary>
public sealed class LivingPair : Component
{
    /// <summary>The seconds by which the new figure starts after the old one.</summary>
    const float Behind = 0.04f;

    [Authored] LivingFigure[] m_figure = [];
    int m_shown;
    Atlas? m_sheets;

    /// <summary>The figure that is there now.</summary>
    public LivingFigure Figure => m_figure[m_shown];

    protected override void Made()
    {
        foreach (var figure in m_figure) figure.Object.Active = false;
    }

    /// <summary>Shows a figure at once, without a move; null shows nobody.</summary>
    public void Show(Atlas? sheets, int who)
    {
        m_sheets = sheets;
        Figure.Show(sheets, who);
        Figure.Object.Active = sheets != null;
    }

    /// <summary>Replaces the figure with another one. When both are the same, the figure only hops.</summary>
    public void Change(Atlas? sheets, int who, Action? there)
    {
        if (Figure.Object.Active && sheets == m_sheets)
        {
            Figure.Play("tap-1", there);
            return;
        }
        var leaving = Figure;
        m_shown = 1 - m_shown;
        Show(sheets, who);
        (leaving.Depth, Figure.Depth) = (LivingFigure.Behind, LivingFigure.InFront);
        if (leaving.Object.Active) leaving.Play("leave", () => leaving.Object.Active = false);
        if (sheets == null) there?.Invoke();
        else Figure.Play("enter", there, after: Behind);
    }
}
