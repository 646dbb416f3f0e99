namespace Quorel.Features.Scout.Staging;

/// <summary>
/// Shows an arriving figure as an outline until the player may see who it is. Some figures also hide under a coat.
/// </summary>
public sealed class GuestBody : Component
{
    static readonly Colour s_colourAtShip = new(0x6A, 0x43, 0x82, 0xFF), s_colourAtFoot = new(0x23, 0x1D, 0x4C, 0xFF);

    /// <summary>
    /// The height of each coat's middle above the hips, by rarity. The coats are a blanket, luggage, an umbrella, and
    /// an overcoat as long as two people.
    /// </summary>
    static readonly float[] s_coatHeights = [103, 155, 144, 155];

    /// <summary>The values of <see cref="Look"/> with which the figure is visible.</summary>
    const int OutlineLook = 1, FullColourLook = 2;

    [Authored] Sprite m_coat = null!;

    readonly List<(Sprite Sprite, bool IsOutline, bool IsLeg)> m_figureSprites = [];
    Colour m_outlineColour = s_colourAtFoot;
    bool m_hasCoat;

    /// <summary>0 for invisible, 1 for an outline, 2 for full colours. Set by clips.</summary>
    [Authored]
    public int Look
    {
        get;
        set { if (field != value) { field = value; UpdateColours(); } }
    }

    /// <param name="gangwayPosition">How far down the gangway the figure stands, from 0 to 1.</param>
    public void InitOutline(float gangwayPosition)
    {
        m_outlineColour = Colour.Lerp(s_colourAtShip, s_colourAtFoot, gangwayPosition);
        m_figureSprites.Clear();
        foreach (var sprite in Object.FindAbove<CharactorSdScript>()!.ctrlAngleObj!.FindAll<Sprite>())
            m_figureSprites.Add((sprite,
                IsOutline: sprite.Object.Name.StartsWith("Rim.", StringComparison.Ordinal),
                IsLeg: sprite.Object.Name == "Rim.leg"));
        UpdateColours();
    }

    /// <summary>Puts a coat over the figure. Of its own outline only the legs are still visible.</summary>
    public void PutOnCoat(Sys.Rarity rarity, SceneObject hips)
    {
        m_hasCoat = true;
        m_coat.Name = "Coat_" + rarity;
        m_coat.FitToSprite();
        m_coat.Object.PutUnder(hips, NewPlace.OfParent);
        m_coat.Object.Position = new(0, s_coatHeights[(int)rarity - 1], 0);
        UpdateColours();
    }

    void UpdateColours()
    {
        foreach (var (sprite, isOutline, isLeg) in m_figureSprites)
            sprite.Tint = Look switch
            {
                FullColourLook => Colour.White,
                OutlineLook when isOutline && (isLeg || !m_hasCoat) => m_outlineColour,
                _ => Colour.Clear
            };
        if (m_coat != null) m_coat.Tint = m_hasCoat && Look == OutlineLook ? m_outlineColour : Colour.Clear;
    }
}
