namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// A thing on the stage. In a hand or on a head it belongs to that figure, and comes back to its own parent when it is
/// let go.
/// </summary>
public sealed class Prop : Component
{
    /// <summary>A door is open for so long, and takes a part of that to open and to shut.</summary>
    const float OpenFor = 0.8f, Turning = 0.12f;

    /// <summary>Things are in front of their holder, and hats before that; what is worn lies below the head.</summary>
    const int InHand = 212, Written = 213, OnHead = 215, OnBody = 172, OnBack = 95;

    /// <summary>From a sign's usual place to above a frame.</summary>
    const float OverFrame = 44;

    /// <summary>How far a thing has to turn to lie.</summary>
    const float Fallen = 80;

    [Authored] public Widget[] m_pictures = [];

    /// <summary>What turns on its hinges, and the light behind it.</summary>
    [Authored] SceneObject? m_leaf, m_light;

    /// <summary>It's drawn lying. Put down at a slant it stands on its end, so that it can fall over, too.</summary>
    public bool IsDrawnLying { get; set; }

    SceneObject? m_home;
    Texture? m_usual, m_over;
    bool m_isOver;

    /// <summary>Its own parent.</summary>
    public SceneObject? Home => (m_home ??= Object.Parent).Live();

    /// <param name="over">What it looks like when somebody wears it upside down.</param>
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

    /// <param name="since">Seconds since somebody came.</param>
    public void Open(float since)
    {
        if (m_leaf == null) return;
        float shut = Math.Clamp(Math.Max(1 - since / Turning, 1 - (OpenFor - since) / Turning), 0, 1);
        m_leaf.Size = new(0.2f + 0.8f * shut, 1, 1);
        if (m_light != null) m_light.Active = shut < 1;
    }

    void SetDepth(int depth)
    {
        foreach (var picture in m_pictures) picture.Depth = depth;
    }
}
