namespace Quorel.Features.Theater.Casting;

/// <summary>The paper below the mirrors: a long one, or in upright windows one with two lines.</summary>
public sealed class DressingTableFit : WindowFit
{
    public const float Width = 1096, Height = 100;
    const float UprightWidth = 590, UprightHeight = 164;

    [Authored] Sprite m_paper = null!;

    protected override void Fit(float width, float height)
    {
        bool isUpright = height > MinUprightHeight;
        m_paper.Width = isUpright ? UprightWidth : Width;
        m_paper.Height = isUpright ? UprightHeight : Height;
    }
}
