namespace Quorel.Features.Story;

/// <summary>
/// The ribbon with the speaker's name. It grows with the name, and the sign for voices stands behind it.
/// </summary>
public sealed class StoryNamePlate : Component
{
    const float Least = 140, Margin = 64, Gap = 26;

    [Authored] Sprite m_plate = null!;
    [Authored] Label m_name = null!;
    [Authored] public SceneObject? m_behind;

    static readonly Colour s_ink = Colour.Parse("2D2145"), s_paper = Colour.Parse("FFFBF2");
    string m_shown = "";
    float m_size;

    /// <summary>
    /// The colour for a name that is written on paper instead of its plate; light colours are darkened to be readable.
    /// </summary>
    public static Colour OnPaper(Colour plate) => IsLight(plate) ? Colour.Lerp(plate, s_ink, 0.5f) : plate;

    static bool IsLight(Colour plate) => plate.R * 3 + plate.G * 6 + plate.B > 1600;

    protected override void AfterTick(float step)
    {
        m_name.Tint = IsLight(m_plate.Tint) ? s_ink : s_paper;
        if (m_name.Text == m_shown && Object.Scale.X == m_size) return;
        (m_shown, m_size) = (m_name.Text, Object.Scale.X);
        m_plate.Width = MathF.Max(Least, m_name.Width + Margin);
        m_name.Object.Place = m_name.Object.Place with { X = m_plate.Width / 2 };
        if (m_behind != null)
            m_behind.Place = m_behind.Place with { X = Object.Place.X + (m_plate.Width + Gap) * m_size };
    }
}
