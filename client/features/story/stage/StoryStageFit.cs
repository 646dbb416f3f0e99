namespace Quorel.Features.Story;

/// <summary>In high windows the stage stands on the lower edge, where its text is, and places reach up to the upper one.</summary>
public sealed class StoryStageFit : Component
{
    /// <summary>How far a place reaches below the stage's middle, and how high it is.</summary>
    public const float PlaceFoot = 360, PlaceHeight = 900;

    /// <summary>Places stand back, and look smaller for it.</summary>
    const float Back = 70;

    /// <summary>It moves down with the lower edge by this share; -1 keeps a part of the stage in the middle of the window.</summary>
    [Authored] public float m_share = 1;

    /// <summary>It grows until it fills the window.</summary>
    [Authored] public bool m_fills;

    protected override void Shown()
    {
        Canvas.Current.Resized += Fit;
        Fit();
    }

    protected override void Hidden() => Canvas.Current.Resized -= Fit;

    void Fit()
    {
        float height = UiRoot.HeightIn(Canvas.Current.Size), lower = (height - UiRoot.DesignHeight) / 2;
        float size = m_fills ? MathF.Max(1, (height + PlaceFoot - UiRoot.DesignHeight / 2 + Back) / PlaceHeight) : 1;
        Object.Size = new(size, size, 1);
        Object.Place = Object.Place with { Y = -lower * m_share + PlaceFoot * (size - 1) };
    }
}
