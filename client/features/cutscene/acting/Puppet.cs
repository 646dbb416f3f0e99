using Quorel.Ui.People;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Moves the joints of a small figure. A sequence sets each pose; an animator's state names a move, and which second of
/// that move to show.
/// </summary>
public sealed class Puppet : Component
{
    /// <summary>The names of the faces, as tables use them.</summary>
    public static readonly string[] FaceNames =
        ["calm", "wry", "closed", "smile", "laugh", "surprised", "worried", "pained", "cross", "sad"];

    /// <summary>Faces that mean something to the program, by their place in <see cref="FaceNames"/>.</summary>
    internal const int CalmFace = 0, ClosedFace = 2, SmilingFace = 3, LaughingFace = 4, SurprisedFace = 5,
        PainedFace = 7;
    static readonly string[] s_faceSpriteNames = [.. FaceNames.Select(static (_, i) => $"face.{i + 1:00}")];

    [Authored] SceneObject m_ctrlPelvis = null!, m_head = null!, m_armFar = null!, m_armNear = null!;
    [Authored] SceneObject? m_legFar, m_legNear, m_tail, m_item, m_linkEmoObj, m_mouth;
    [Authored] Sprite m_face = null!;

    /// <summary>The things that the figure usually holds.</summary>
    [Authored] public SceneObject[] m_usual = [];

    /// <summary>
    /// From a bow of this many degrees on, the figure lowers what it holds, so that its face stays visible.
    /// </summary>
    const float BowedAngle = -30;

    /// <summary>
    /// How many degrees a figure that bows deeply lowers what it holds, for each further degree of the bow.
    /// </summary>
    const float LoweringFactor = 2.7f;

    static readonly Vector3 s_headTopOffset = new(0, 200, 0), s_signOffset = new(64, 16, 0);

    /// <summary>Half the width of a sign at its normal size.</summary>
    const float HalfSignSize = 24;

    /// <summary>The distance from a sign's usual place up to the balloons.</summary>
    const float BalloonGap = 4;

    static readonly Colour s_ghostColour = Colour.Parse("CFE0FF");

    /// <summary>How far a ghost's sprites cover the white rim behind them.</summary>
    const float GhostSpriteOpacity = 0.65f;
    const float GhostOpacity = 0.72f;

    /// <summary>How much brighter than red and green the blue of a figure in the shade is.</summary>
    const float ShadeBlueFactor = 1.06f;

    Sprite[]? m_sprites;
    string m_move = "";
    float m_moveTime;
    Pose m_poseBefore = Pose.Rest;
    bool m_hasFadedIn = true;
    Vector3 m_hipsPosition;

    public Pose Pose { get; private set; } = Pose.Rest;

    /// <summary>The number of the character whose own moves the figure uses.</summary>
    public int CharacterId { get; set; }

    /// <summary>How much higher signs hang, to clear what is around the figure.</summary>
    public float EmotionSignLift { get; set; }

    /// <summary>
    /// The size of the sign over the figure. Large signs hang beside the head, where neither hat nor balloon hides
    /// them.
    /// </summary>
    public float SignSize { get; set; }

    /// <summary>The parent of things in the hand, which stay upright when the arm moves.</summary>
    public SceneObject Hand => m_item ?? m_armFar; // m_item keeps things upright
    public SceneObject Head => m_head;
    public SceneObject Hips => m_ctrlPelvis;
    public Sprite Face => m_face;

    /// <summary>Whether the figure is in a move that plays once, after which it goes on as before.</summary>
    public bool IsPlayingOnce { get; set; }

    /// <summary>
    /// The place to which the figure is walking, in the units of <see cref="Role.Way"/>; null when it stands.
    /// </summary>
    public Vector3? WalkTarget { get; set; }

    public bool LooksLeft
    {
        get;
        set { if (field != value) { field = value; UpdateScale(); } }
    }

    /// <summary>The figure's size relative to its parent's.</summary>
    public float Size
    {
        get;
        set { if (field != value) { field = value; UpdateScale(); } }
    } = 1;

    /// <summary>Stops the animator from moving the figure.</summary>
    public void DisableAnimator()
    {
        if (Object.Get<Animator>() is { } animator) animator.Weight = 0;
    }

    public void HideUsualItems(bool isHidden)
    {
        foreach (var usualItem in m_usual) usualItem.Active = !isHidden;
    }

    /// <summary>Removes for good what the figure usually holds, because a sequence needs its hands.</summary>
    public void EmptyHands()
    {
        HideUsualItems(isHidden: true);
        m_usual = [];
    }

    /// <summary>Makes the figure a transparent, slightly blue ghost, or normal again.</summary>
    public void ShowAsGhost(bool isGhost)
    {
        if (Figure.Get<Opacity>() is not { } opacity) Figure.Add(opacity = new());
        bool wasGhost = opacity.Value < 1;
        if (wasGhost == isGhost) return;
        opacity.Value = isGhost ? GhostOpacity : 1;
        UpdateTint();
    }

    /// <summary>The figure's brightness: 1 in full light, less in the shade.</summary>
    public float Brightness
    {
        get;
        set { if (field != value) { field = value; UpdateTint(); } }
    } = 1;

    void UpdateTint()
    {
        // A ghost keeps its own colour, whatever the light.
        bool isGhost = Figure.Get<Opacity>() is { Value: < 1 };
        byte lightLevel = (byte)(255 * Brightness);
        byte blueLevel = (byte)Math.Min(255, lightLevel * ShadeBlueFactor);
        var colour = isGhost ? s_ghostColour : new(lightLevel, lightLevel, blueLevel);
        // The white rim shines through a ghost's other sprites, so that dark hair is pale, too.
        foreach (var sprite in m_sprites ??= [.. Figure.FindAll<Sprite>()])
            sprite.Tint = isGhost && !sprite.Object.Name.StartsWith("Rim.", StringComparison.Ordinal)
                ? colour.WithAlpha(GhostSpriteOpacity) : colour;
    }

    /// <summary>The object of the whole figure, by which it is mirrored and sized.</summary>
    public SceneObject Figure => field ??= Object.FindAbove<CharactorSdScript>()?.ctrlAngleObj ?? Object;

    void UpdateScale()
    {
        Figure.Scale = new(LooksLeft ? -Size : Size, Size, 1);
        KeepSignReadable();
    }

    /// <summary>Mirrors the sign over the head, so that it can be read whichever way the figure looks.</summary>
    void KeepSignReadable()
    {
        if (m_linkEmoObj == null) return;
        bool isFigureMirrored = LooksLeft == Object.Scale.X > 0;
        m_linkEmoObj.Scale = new(isFigureMirrored ? -1 : 1, 1, 1);
    }

    /// <summary>The move that the animator plays.</summary>
    [Authored]
    public string Move
    {
        get => m_move;
        set
        {
            if (m_move == value) return;
            m_move = value;
            m_poseBefore = Pose;
            m_hasFadedIn = false;
            m_moveTime = 0;
        }
    }

    /// <summary>The second of the move that is shown.</summary>
    [Authored]
    public float Second
    {
        get => m_moveTime;
        set
        {
            // A loop that begins again needs no second fade.
            m_hasFadedIn |= value < m_moveTime || value >= Motion<Joint>.TransitionDuration;
            m_moveTime = value; // in seconds
            if (m_move.Length == 0 || MoveBook.Current.Find(m_move, CharacterId) is not { } move) return;
            Show(Pose.Blend(m_poseBefore, move.PoseAt(value, m_poseBefore),
                m_hasFadedIn ? 1 : m_moveTime / Motion<Joint>.TransitionDuration));
            if (move.FaceAt(value) is >= 0 and var face) ShowFace(face);
        }
    }

    public void Show(in Pose pose)
    {
        Pose = pose;
        if (m_hipsPosition == default) m_hipsPosition = m_ctrlPelvis.Position;
        Object.Position = new(pose.Get(Joint.X), pose.Get(Joint.Y), 0);
        float mirroring = pose.Get(Pose.Mirroring); // 1, or -1 while the figure is mirrored
        Object.Scale = new(mirroring, 1, 1);
        RotateJoint(Object, pose.Get(Joint.Turn));
        m_ctrlPelvis.Position = m_hipsPosition with { Y = m_hipsPosition.Y + pose.Get(Joint.HipsY) };
        RotateJoint(m_ctrlPelvis, pose.Get(Joint.Hips));
        RotateJoint(m_head, pose.Get(Joint.Head));
        RotateJoint(m_armFar, pose.Get(Pose.FarArm));
        RotateJoint(m_armNear, pose.Get(Pose.NearArm));
        RotateJoint(m_legFar, pose.Get(Joint.LegFar));
        RotateJoint(m_legNear, pose.Get(Joint.LegNear));
        RotateJoint(m_tail, pose.Get(Joint.Tail));
        // Things in the hand stay upright, but bow with the figure; otherwise they would cross its face.
        float hipsAngle = pose.Get(Joint.Hips);
        float armAngle = pose.Get(Pose.FarArm);
        float uprightAngle = -armAngle - hipsAngle - pose.Get(Joint.Turn);
        float bowAngle = Math.Min(0, hipsAngle);
        float loweringAngle = LoweringFactor * (hipsAngle - BowedAngle);
        RotateJoint(m_item, uprightAngle + Math.Min(bowAngle, loweringAngle));
        if (m_linkEmoObj == null) return;
        var headTop = m_ctrlPelvis.Position
            + Vector3.Transform(
                m_head.Position + Vector3.Transform(s_headTopOffset, m_head.Rotation), m_ctrlPelvis.Rotation);
        float halfSignSize = SignSize * HalfSignSize;
        float signLift = EmotionSignLift + (halfSignSize > 0 ? BalloonGap - halfSignSize : 0);
        m_linkEmoObj.Position = headTop + s_signOffset + new Vector3(halfSignSize, signLift, 0);
        KeepSignReadable();
    }

    /// <param name="isMouthOpen">Whether the figure is in the middle of a word and opens its mouth.</param>
    public void ShowFace(int face, bool isMouthOpen = false)
    {
        if (isMouthOpen && face == SmilingFace) face = LaughingFace;
        m_face.Name = s_faceSpriteNames[Math.Clamp(face, 0, FaceNames.Length - 1)];
        if (m_mouth != null)
            m_mouth.Active = isMouthOpen && face is not (LaughingFace or SurprisedFace or PainedFace);
    }

    static void RotateJoint(SceneObject? joint, float degrees)
    {
        if (joint == null) return;
        float halfRadians = degrees * MathF.PI / 360;
        joint.Rotation = new(0, 0, MathF.Sin(halfRadians), MathF.Cos(halfRadians));
    }
}
