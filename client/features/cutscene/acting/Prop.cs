namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// A thing on the stage. While a figure holds or wears the thing, it is below the figure's object; afterwards it
/// returns to its own parent.
/// </summary>
public sealed class Prop : Component
{
    /// <summary>
    /// The seconds for which a door is open, and how many of these the door takes to open, and again to shut.
    /// </summary>
    const float DoorOpenDuration = 0.8f, DoorTurnDuration = 0.12f;

    /// <summary>
    /// The depths at which things are drawn: in a hand in front of the holder, hats in front of that, worn things below
    /// the head.
    /// </summary>
    const int HandDepth = 212, LetterDepth = 213, HatDepth = 215, BodyDepth = 172, BackDepth = 95;

    /// <summary>How much higher a sign hangs over a figure that wears a picture frame.</summary>
    const float FrameSignLift = 44;

    /// <summary>The width of a door's leaf while the door is open, as a share of its full width.</summary>
    const float OpenLeafWidth = 0.2f;

    /// <summary>The angle in degrees by which a standing thing turns until it lies.</summary>
    const float FallenAngle = 80;

    /// <summary>The angle in degrees from which on a thing counts as upside down.</summary>
    const float MinUpsideDownAngle = 135;

    [Authored] public Widget[] m_pictures = [];

    /// <summary>The leaf of a door, and the light behind it; null for other things.</summary>
    [Authored] SceneObject? m_doorLeaf, m_light;

    /// <summary>
    /// Whether the picture shows the thing lying. When such a thing is put down at a slant, it stands on its end, so
    /// that it can fall over.
    /// </summary>
    public bool IsDrawnLying { get; set; }

    SceneObject? m_usualParent;
    Texture? m_uprightTexture, m_upsideDownTexture;
    bool m_isUpsideDown;

    /// <summary>The parent to which the thing returns when no figure has it.</summary>
    public SceneObject? UsualParent => (m_usualParent ??= Object.Parent).LiveOrNull();

    /// <param name="upsideDown">The picture while a figure holds or wears the thing upside down.</param>
    public void SetPictures(Texture? upright, Texture? upsideDown)
    {
        m_uprightTexture = upright;
        m_upsideDownTexture = upsideDown;
        m_isUpsideDown = false;
        ShowPicture();
    }

    public void TurnTo(float degrees)
    {
        if (IsDrawnLying && degrees != 0 && Object.Parent == UsualParent) degrees = FallenAngle - degrees;
        Object.RotationDegrees = new(0, 0, degrees);
        bool isUpsideDown = Object.Parent != UsualParent && MathF.Abs(degrees) > MinUpsideDownAngle;
        if (isUpsideDown == m_isUpsideDown) return;
        m_isUpsideDown = isUpsideDown;
        if (m_upsideDownTexture != m_uprightTexture) ShowPicture();
    }

    void ShowPicture()
    {
        foreach (var picture in m_pictures)
            ((Picture)picture).Texture = m_isUpsideDown ? m_upsideDownTexture : m_uprightTexture;
    }

    public void PutInto(SceneObject holder, Role.Grip grip)
    {
        if (Object.Parent == holder) return;
        m_usualParent ??= Object.Parent;
        Object.PutUnder(holder, NewPlace.OfParent);
        if (grip == Role.Grip.Around && holder.Get<Puppet>() is { } framedPuppet)
            framedPuppet.EmotionSignLift = FrameSignLift;
        SetDepth(grip switch
        {
            Role.Grip.Head => HatDepth,
            Role.Grip.Body => BodyDepth,
            Role.Grip.Back => BackDepth,
            Role.Grip.Letter => LetterDepth,
            _ => HandDepth
        });
    }

    public void ReturnToUsualParent()
    {
        if (UsualParent is not { } usualParent || Object.Parent == usualParent) return;
        Object.PutUnder(usualParent, NewPlace.OfParent);
        const int depthWithoutHolder = 0;
        SetDepth(depthWithoutHolder);
    }

    /// <param name="elapsed">The seconds since a figure came to the door.</param>
    public void Open(float elapsed)
    {
        if (m_doorLeaf == null) return;
        float openingProgress = elapsed / DoorTurnDuration;
        float progressUntilShut = (DoorOpenDuration - elapsed) / DoorTurnDuration;
        float openShare = Math.Clamp(Math.Min(openingProgress, progressUntilShut), 0, 1);
        m_doorLeaf.Scale = new(1 - (1 - OpenLeafWidth) * openShare, 1, 1);
        if (m_light != null) m_light.Active = openShare > 0;
    }

    void SetDepth(int depth)
    {
        foreach (var picture in m_pictures) picture.Depth = depth;
    }
}
