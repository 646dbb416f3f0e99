namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// A thing on the stage. While a figure holds or wears the thing, it is below the figure's object; afterwards it
/// returns to its own parent.
/// </summary>
public sealed class Prop : Component
{
    /// <summary>The seconds for which a door is open, and how many of them it takes to open and to shut.</summary>
    const float OpenFor = 0.8f, Turning = 0.12f;

    /// <summary>
    /// The depths at which things are drawn: in a hand in front of the holder, hats in front of that, worn things below
    /// the head.
    /// </summary>
    const int InHand = 212, Written = 213, OnHead = 215, OnBody = 172, OnBack = 95;

    /// <summary>How much higher a sign hangs over a figure that stands in a frame.</summary>
    const float OverFrame = 44;

    /// <summary>The angle in degrees by which a standing thing turns until it lies.</summary>
    const float Fallen = 80;

    [Authored] public Widget[] m_pictures = [];

    /// <summary>The leaf of a door, and the light behind it; null for other things.</summary>
    [Authored] SceneObject? m_leaf, m_light;

    /// <summary>
    /// Whether the picture shows the thing lying. Put down at a slant, such a thing stands on its end, so that it can
    /// fall over.
    /// </summary>
    public bool IsDrawnLying { get; set; }

    SceneObject? m_home;
    Texture? m_usual, m_over;
    bool m_isOver;

    /// <summary>The parent to which the thing returns when no figure has it.</summary>
    public SceneObject? Home => (m_home ??= Object.Parent).Live();

    /// <param name="over">The picture while a figure holds or wears the thing upside down.</param>
    public void SetPictures(Texture? usual, Texture? over)
    {
        (m_usual, m_over, m_isOver) = (usual, over, false);
        ShowPicture();
    }

    public void TurnTo(float degrees)
    {
        if (IsDrawnLying && degrees != 0 && Object.Parent == Home) degrees = Fallen - degrees;
        Object.TurnDegrees = new(0, 0, degrees);
        bool over = Object.Parent != Home && MathF.Abs(degrees) > 135;
        if (over == m_isOver) return;
        m_isOver = over;
        if (m_over != m_usual) ShowPicture();
    }

    void ShowPicture()
    {
        foreach (var picture in m_pictures) ((Picture)picture).Texture = m_isOver ? m_over : m_usual;
    }

    public void PutInto(SceneObject holder, Role.Grip grip)
    {
        if (Object.Parent == holder) return;
        _ = Home;
        Object.PutUnder(holder, Keep.Nothing);
        if (grip == Role.Grip.Around && holder.Get<Puppet>() is { } framed) framed.SignLift = OverFrame;
        SetDepth(grip switch
        {
            Role.Grip.Head => OnHead,
            Role.Grip.Body => OnBody,
            Role.Grip.Back => OnBack,
            Role.Grip.Letter => Written,
            _ => InHand
        });
    }

    public void Free()
    {
        if (Home is not { } home || Object.Parent == home) return;
        Object.PutUnder(home, Keep.Nothing);
        SetDepth(0);
    }

    /// <param name="since">The seconds since a figure came to the door.</param>
    public void Open(float since)
    {
        if (m_leaf == null) return;
        float shut = Math.Clamp(Math.Max(1 - since / Turning, 1 - (OpenFor - since) / Turning), 0, 1);
        m_leaf.Scale = new(0.2f + 0.8f * shut, 1, 1);
        if (m_light != null) m_light.Active = shut < 1;
    }

    void SetDepth(int depth)
    {
        foreach (var picture in m_pictures) picture.Depth = depth;
    }
}
