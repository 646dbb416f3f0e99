namespace Quorel.Features.Scout.Staging;

/// <summary>
/// The lamp of an arriving figure. Its colour hints at the card's rarity: first when it is lit, then again at the door.
/// </summary>
public sealed class GuestLamp : Component
{
    const float FlashDuration = 0.3f, FlickerStrength = 0.06f, FlickerSpeed = 7;
    const float FlareDuration = 0.25f, FlareStartScale = 1.7f, FlareShrinkSpeed = 2.8f;

    /// <summary>
    /// The values of <see cref="Step"/> for a burning lamp: from the moment it is lit, and from the door on.
    /// </summary>
    const int JustLit = 1, AtDoor = 2;

    /// <summary>The least change of the glow's size that anybody would see.</summary>
    const float MinGlowChange = 0.002f;

    /// <summary>The colour of each light, and the size of its glow.</summary>
    static readonly Colour[] s_colours = [Colour.Clear, new(0xFF, 0xE2, 0xA8, 0xFF), new(0x5F, 0xE0, 0xD2, 0xFF),
        new(0xB9, 0x86, 0xFF, 0xFF), new(0xFF, 0xE9, 0x9C, 0xFF)];
    static readonly float[] s_glowSizes = [0, 0.62f, 0.74f, 1, 1.35f];

    const int FewSparks = 6, ManySparks = 14;

    [Authored] Sprite m_flame = null!, m_glow = null!, m_star = null!;
    [Authored] Particles m_sparks = null!;

    float m_timeSinceLampChange = float.MaxValue, m_glowSize = 1;

    /// <summary>0 for dark, 1 for lit, 2 for the last colour at the door. Set by clips.</summary>
    [Authored]
    public int Step
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            bool isPromising = CurrentLight >= GuestLight.Violet;
            bool isBurning = value > 0 && CurrentLight != GuestLight.Dark;
            if (isBurning) m_sparks?.Emit(isPromising ? ManySparks : FewSparks);
            m_timeSinceLampChange = 0;
            UpdateFlame();
        }
    }

    /// <summary>The colours in which the lamp burns.</summary>
    public LampColours Colours { get; set; }

    GuestLight CurrentLight
    {
        get
        {
            bool isFlashing = m_timeSinceLampChange < FlashDuration && Colours.FlashColour != GuestLight.Dark;
            return Step switch
            {
                JustLit => isFlashing ? Colours.FlashColour : Colours.LitColour,
                AtDoor => Colours.DoorColour,
                _ => GuestLight.Dark,
            };
        }
    }

    /// <summary>Lets the lamp burn in one colour from now on.</summary>
    public void Burn(GuestLight light)
    {
        Colours = new(LitColour: light, DoorColour: light);
        Step = AtDoor;
    }

    protected override void Begin() => UpdateFlame();

    protected override void Tick(float step)
    {
        m_timeSinceLampChange += step;
        UpdateFlame();
    }

    void UpdateFlame()
    {
        if (m_flame == null) return;
        var light = CurrentLight;
        bool isStar = light == GuestLight.Star;
        m_flame.Tint = m_glow.Tint = s_colours[(int)light];
        m_star.Object.Active = isStar;
        // The lamp flares up when it is lit, and then flickers a little.
        float phase = Object.ScenePosition.X; // so that the lamps don't flicker alike
        float flameScale = m_timeSinceLampChange < FlareDuration
            ? FlareStartScale - FlareShrinkSpeed * m_timeSinceLampChange
            : 1 + FlickerStrength * MathF.Sin(m_timeSinceLampChange * FlickerSpeed + phase);
        float glowSize = s_glowSizes[(int)light] * flameScale;
        if (MathF.Abs(m_glowSize - glowSize) < MinGlowChange) return;
        m_glowSize = glowSize;
        m_glow.Object.Scale = new(m_glowSize, m_glowSize, 1);
        if (isStar) m_star.Object.Scale = new(flameScale, flameScale, 1);
    }
}
