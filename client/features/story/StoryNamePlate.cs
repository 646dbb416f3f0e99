namespace Quorel.Features.Story;

/// <summary>
/// The ribbon with the speaker's name. It grows with the name, and the sign for voices stands behind it.
/// </summary>
public sealed class StoryNamePlate : Component
{
    const float MinWidth = 140, Margin = 64, Gap = 26;

    [Authored] Sprite m_plate = null!;
    [Authored] Label m_name = null!;
    [Authored] SceneObject? m_behind;

    /// <summary>The sign for voices, which follows the right end of the plate.</summary>
    public SceneObject? VoiceSign
    {
        get => m_behind;
        set => m_behind = value;
    }

    static readonly Colour s_darkText = Colour.Parse("2D2145"), s_lightText = Colour.Parse("FFFBF2");
    string m_shownName = "";
    float m_shownScale;

    /// <summary>
    /// The colour for a name that is written on paper instead of its plate; light colours are darkened to be readable.
    /// </summary>
    public static Colour ColourOnPaper(Colour plate) => IsLight(plate) ? Colour.Lerp(plate, s_darkText, 0.5f) : plate;

    /// <summary>The colour for letters on a plate or a balloon: yellow and pink ones take dark letters.</summary>
    public static Colour TextColourOn(Colour plate) => IsLight(plate) ? s_darkText : s_lightText;

    /// <summary>Whether a colour looks light. Green looks brighter than red, and red brighter than blue.</summary>
    static bool IsLight(Colour plate)
    {
        const int minLightness = 1600;
        int lightness = plate.R * 3 + plate.G * 6 + plate.B;
        return lightness > minLightness;
    }

    protected override void AfterTick(float step)
    {
        m_name.Tint = TextColourOn(m_plate.Tint);
        if (m_name.Text == m_shownName && Object.Scale.X == m_shownScale) return;
        m_shownName = m_name.Text;
        m_shownScale = Object.Scale.X;
        m_plate.Width = MathF.Max(MinWidth, m_name.Width + Margin);
        m_name.Object.Position = m_name.Object.Position with { X = m_plate.Width / 2 };
        if (VoiceSign == null) return;
        float distance = (m_plate.Width + Gap) * m_shownScale;
        VoiceSign.Position = VoiceSign.Position with { X = Object.Position.X + distance };
    }
}
