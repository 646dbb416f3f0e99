namespace Quorel.Features.Theater.Casting;

/// <summary>The paper below the mirrors: a long one, or in upright windows one with two lines.</summary>
public sealed class DressingTableFit : WindowFit
{
    public const float Width = 1096, Height = 100;

    [Authored] Sprite m_paper = null!;

    protected override void Fit(float width, float height) =>
        (m_paper.Width, m_paper.Height) = height > MinUprightHeight ? (590, 164) : (Width, Height);
}
