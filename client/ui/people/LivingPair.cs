namespace Quorel.Ui.People;

/// <summary>
/// A place for one figure. When another one takes its place, the old figure leaves while the new one comes in front,
/// and for a moment the two look at each other.
/// </summary>
public sealed class LivingPair : Component
{
    /// <summary>The seconds from when the old figure begins to leave until the new one begins to come in.</summary>
    const float EnterDelay = 0.04f;

    [Authored] LivingFigure[] m_figure = [];
    int m_shownFigureIndex;
    Atlas? m_pictures;

    /// <summary>The one of the two figures that is shown now.</summary>
    public LivingFigure Figure => m_figure[m_shownFigureIndex];

    protected override void Made()
    {
        foreach (var figure in m_figure) figure.Object.Active = false;
    }

    /// <summary>Shows a figure at once, without a move; null shows nobody.</summary>
    public void Show(Atlas? pictures, int charaId)
    {
        m_pictures = pictures;
        Figure.Show(pictures, charaId);
        Figure.Object.Active = pictures != null;
    }

    /// <summary>Replaces the figure with another one. When both are the same, the figure only hops.</summary>
    public void Change(Atlas? pictures, int charaId, Action? onEntered)
    {
        if (Figure.Object.Active && pictures == m_pictures)
        {
            Figure.Play(LivingFigure.Hop, onEntered);
            return;
        }
        var leavingFigure = Figure;
        m_shownFigureIndex = 1 - m_shownFigureIndex;
        Show(pictures, charaId);
        leavingFigure.Depth = LivingFigure.BackDepth;
        Figure.Depth = LivingFigure.FrontDepth;
        if (leavingFigure.Object.Active) leavingFigure.Play("leave", () => leavingFigure.Object.Active = false);
        if (pictures == null) onEntered?.Invoke();
        else Figure.Play("enter", onEntered, delay: EnterDelay);
    }
}
