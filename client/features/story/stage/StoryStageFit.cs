namespace Quorel.Features.Story.Stage;

/// <summary>
/// Fits a part of the stage into the window. In high windows the stage stands on the lower edge, where its text is, and
/// backgrounds reach up to the upper one. In very wide windows they reach from side to side.
/// </summary>
public sealed class StoryStageFit : Component
{
    public const float BackgroundWidth = 1720, BackgroundHeight = 900;

    /// <summary>The distance from the stage's middle down to a background's lower edge.</summary>
    public const float BackgroundBelowMiddle = 360;

    /// <summary>
    /// How much higher than the window a background must be, since it stands further back, and so looks smaller.
    /// </summary>
    const float HeightReserve = 70;

    /// <summary>
    /// How much wider than the window a background must be, since it stands further back, and so looks smaller.
    /// </summary>
    const float WidthFactor = 1.09f;

    /// <summary>
    /// How far the part moves when the window's lower edge moves: 1 for as far as the edge, -1 to take back the
    /// movement of a parent that moves with the edge.
    /// </summary>
    [Authored] public float m_shareOfEdgeMove = 1;

    /// <summary>Whether the part grows until it fills the window.</summary>
    [Authored] public bool m_fillsWindow;

    protected override void Shown()
    {
        Canvas.Current.Resized += FitPart;
        FitPart();
    }

    protected override void Hidden() => Canvas.Current.Resized -= FitPart;

    void FitPart()
    {
        var window = Canvas.Current.Size;
        float height = UiRoot.HeightIn(window);
        float width = height * window.X / MathF.Max(1, window.Y);
        float edgeMove = (height - UiRoot.DesignHeight) / 2; // by which the window's edges have moved outwards
        float scale = 1;
        if (m_fillsWindow)
        {
            float neededHeight = height + BackgroundBelowMiddle - UiRoot.DesignHeight / 2 + HeightReserve;
            float neededWidth = width * WidthFactor;
            scale = MathF.Max(1, MathF.Max(neededHeight / BackgroundHeight, neededWidth / BackgroundWidth));
        }
        Object.Scale = new(scale, scale, 1);
        float moveWithEdge = -edgeMove * m_shareOfEdgeMove;
        float moveByGrowth = BackgroundBelowMiddle * (scale - 1); // keeps the lower edge where it is
        Object.Position = Object.Position with { Y = moveWithEdge + moveByGrowth };
    }
}
