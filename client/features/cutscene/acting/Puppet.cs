using Quorel.Ui.People;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Moves the joints of a small figure. Sequences show it pose by pose; the states of its animator name a move and a
/// second of it.
/// </summary>
public sealed class Puppet : Component
{
    /// <summary>The names of the faces, as tables use them.</summary>
    public static readonly string[] Faces =
        ["calm", "wry", "closed", "smile", "laugh", "surprised", "worried", "pained", "cross", "sad"];

    const int Smile = 3, Laugh = 4, Surprised = 5, Pained = 7;
    static readonly string[] s_faces = [.. Faces.Select(static (_, i) => $"face.{i + 1:00}")];

    [Authored] SceneObject m_ctrlPelvis = null!, m_head = null!, m_armFar = null!, m_armNear = null!;
    [Authored] SceneObject? m_legFar, m_legNear, m_tail, m_item, m_linkEmoObj, m_mouth;
    [Authored] Sprite m_face = null!;

    /// <summary>The things that the figure usually holds.</summary>
    [Authored] public SceneObject[] m_usual = [];

    /// <summary>
    /// From a bow of this many degrees on, the figure lowers what it holds, by this factor, so that its face stays
    /// visible.
    /// </summary>
    const float Bowed = -30, LaysDown = 2.7f;

    static readonly Vector3 s_top = new(0, 200, 0), s_sign = new(64, 16, 0);

    /// <summary>Half the width of a sign, and the distance from its usual place up to the balloons.</summary>
    const float HalfSign = 24, BelowWords = 4;

    static readonly Colour s_ghost = Colour.Parse("CFE0FF");

    /// <summary>The share that remains of a ghost's own colours.</summary>
    const float Shine = 0.65f;

    Sprite[]? m_sprites;
    string m_move = "";
    float m_second;
    Pose m_before = Pose.Rest;
    bool m_faded = true;
    Vector3 m_hips;

    public Pose Pose { get; private set; } = Pose.Rest;

    /// <summary>The number of the character whose own moves the figure uses.</summary>
    public int Who { get; set; }

    /// <summary>How much higher signs hang, to clear what is around the figure.</summary>
    public float SignLift { get; set; }

    /// <summary>
    /// The size of the sign over the figure. Large signs hang beside the head, where neither hat nor balloon hides
    /// them.
    /// </summary>
    public float SignSize { get; set; }

    /// <summary>The parent of things in the hand, which it keeps upright; <see cref="Head"/> is that of hats.</summary>
    public SceneObject Hand => m_item ?? m_armFar;
    public SceneObject Head => m_head;
    public SceneObject Hips => m_ctrlPelvis;
    public Sprite Face => m_face;

    /// <summary>Whether the figure is in a move that plays once, after which it goes on as before.</summary>
    public bool IsPassing { get; set; }

    /// <summary>
    /// The place to which the figure is walking, in the units of <see cref="Role.Way"/>; null when it stands.
    /// </summary>
    public Vector3? WayEnd { get; set; }

    public bool LooksLeft
    {
        get;
        set { if (field != value) { field = value; Turn(); } }
    }

    /// <summary>The figure's size relative to its parent's.</summary>
    public float Size
    {
        get;
        set { if (field != value) { field = value; Turn(); } }
    } = 1;

    /// <summary>Stops the animator from moving the figure.</summary>
    public void TakeOver()
    {
        if (Object.Get<Animator>() is { } animator) animator.Weight = 0;
    }

    public void HideItem(bool hidden)
    {
        foreach (var usual in m_usual) usual.Active = !hidden;
    }

    /// <summary>Removes for good what the figure usually holds, because a sequence needs its hands.</summary>
    public void EmptyHands()
    {
        HideItem(true);
        m_usual = [];
    }

    /// <summary>Makes the figure a transparent, slightly blue ghost, or normal again.</summary>
    public void ShowPale(bool pale)
    {
        if (Figure.Get<Opacity>() is not { } opacity) Figure.Add(opacity = new());
        if (opacity.Value < 1 == pale) return;
        opacity.Value = pale ? 0.72f : 1;
        Dye();
    }

    /// <summary>The figure's brightness: 1 in full light, less beside it.</summary>
    public float Light
    {
        get;
        set { if (field != value) { field = value; Dye(); } }
    } = 1;

    void Dye()
    {
        // A ghost keeps its own colour, whatever the light.
        bool pale = Figure.Get<Opacity>() is { Value: < 1 };
        byte light = (byte)(255 * Light);
        var colour = pale ? s_ghost : new(light, light, (byte)Math.Min(255, light * 1.06f));
        // The white rim shines through a ghost's other sprites, so that dark hair is pale, too.
        foreach (var sprite in m_sprites ??= [.. Figure.All<Sprite>()])
            sprite.Tint = pale && !sprite.Object.Name.StartsWith("Rim.", StringComparison.Ordinal)
                ? colour.WithAlpha(Shine) : colour;
    }

    /// <summary>The object of the whole figure, by which it is mirrored and sized.</summary>
    public SceneObject Figure => field ??= Object.Above<CharactorSdScript>()?.ctrlAngleObj ?? Object;

    void Turn()
    {
        Figure.Scale = new(LooksLeft ? -Size : Size, Size, 1);
        FaceSign();
    }

    /// <summary>Mirrors the sign over the head, so that it can be read whichever way the figure looks.</summary>
    void FaceSign()
    {
        if (m_linkEmoObj != null) m_linkEmoObj.Scale = new(LooksLeft == Object.Scale.X > 0 ? -1 : 1, 1, 1);
    }

    /// <summary>The move that the animator plays.</summary>
    [Authored]
    public string Move
    {
        get => m_move;
        set
        {
            if (m_move == value) return;
            (m_move, m_before, m_faded, m_second) = (value, Pose, false, 0);
        }
    }

    /// <summary>The second of the move that is shown.</summary>
    [Authored]
    public float Second
    {
        get => m_second;
        set
        {
            // A loop that begins again needs no second fade.
            m_faded |= value < m_second || value >= Motion<Joint>.Fade;
            m_second = value;
            if (m_move.Length == 0 || MoveBook.Current.Find(m_move, Who) is not { } move) return;
            Show(Pose.Between(m_before, move.At(value, m_before), m_faded ? 1 : value / Motion<Joint>.Fade));
            if (move.FaceAt(value) is >= 0 and var face) ShowFace(face);
        }
    }

    public void Show(in Pose pose)
    {
        Pose = pose;
        if (m_hips == default) m_hips = m_ctrlPelvis.Place;
        Object.Place = new(pose.Of(Joint.X), pose.Of(Joint.Y), 0);
        Object.Scale = new(pose.Of(Joint.Wide), 1, 1);
        Turn(Object, pose.Of(Joint.Turn));
        m_ctrlPelvis.Place = m_hips with { Y = m_hips.Y + pose.Of(Joint.HipsY) };
        Turn(m_ctrlPelvis, pose.Of(Joint.Hips));
        Turn(m_head, pose.Of(Joint.Head));
        Turn(m_armFar, pose.Of(Joint.Far));
        Turn(m_armNear, pose.Of(Joint.Near));
        Turn(m_legFar, pose.Of(Joint.LegFar));
        Turn(m_legNear, pose.Of(Joint.LegNear));
        Turn(m_tail, pose.Of(Joint.Tail));
        // Things in the hand stay upright, but bow with the figure; otherwise they would cross its face.
        float hips = pose.Of(Joint.Hips);
        Turn(m_item, -pose.Of(Joint.Far) - hips - pose.Of(Joint.Turn)
            + Math.Min(Math.Min(0, hips), LaysDown * (hips - Bowed)));
        if (m_linkEmoObj == null) return;
        var head = m_ctrlPelvis.Place
            + Vector3.Transform(m_head.Place + Vector3.Transform(s_top, m_head.Turn), m_ctrlPelvis.Turn);
        float half = SignSize * HalfSign;
        m_linkEmoObj.Place = head + s_sign + new Vector3(half, SignLift + (half > 0 ? BelowWords - half : 0), 0);
        FaceSign();
    }

    /// <param name="speaks">Whether the figure is in the middle of a word and opens its mouth.</param>
    public void ShowFace(int face, bool speaks = false)
    {
        if (speaks && face == Smile) face = Laugh;
        m_face.Name = s_faces[Math.Clamp(face, 0, Faces.Length - 1)];
        if (m_mouth != null) m_mouth.Active = speaks && face is not (Laugh or Surprised or Pained);
    }

    static void Turn(SceneObject? joint, float degrees)
    {
        if (joint == null) return;
        float half = degrees * MathF.PI / 360;
        joint.Turn = new(0, 0, MathF.Sin(half), MathF.Cos(half));
    }
}
