namespace Quorel.Features.Story;

/// <summary>The ribbon with the speaker's name grows with the name, and the sign for voices stands behind it.</summary>
public sealed class StoryNamePlate : Component
{
    const float Least = 140, Margin = 64, Gap = 26;

    [Authored] Sprite m_plate = null!;
    [Authored] Label m_name = null!;
    [Authored] public SceneObject? m_behind;

    static readonly Colour s_ink = Colour.Parse("2D2145"), s_paper = Colour.Parse("FFFBF2");
    string m_shown = "";

    protected override void AfterTick(float step)
    {
        var plate = m_plate.Tint;
        m_name.Tint = plate.R * 3 + plate.G * 6 + plate.B > 1600 ? s_ink : s_paper;
        if (m_name.Text == m_shown) return;
        m_shown = m_name.Text;
        m_plate.Width = MathF.Max(Least, m_name.Width + Margin);
        m_name.Object.Place = m_name.Object.Place with { X = m_plate.Width / 2 };
        if (m_behind != null) m_behind.Place = m_behind.Place with { X = Object.Place.X + m_plate.Width + Gap };
    }
}
