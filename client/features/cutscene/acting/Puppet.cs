using Quorel.Ui.People;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Moves the joints of a small figure. Sequences show it pose by pose; the states of its animator name a move and a
/// second of it.
/// </summary>
public sealed class Puppet : Component
{
    /// <summary>As tables name them.</summary>
    public static readonly string[] Faces =
        ["calm", "wry", "closed", "smile", "laugh", "surprised", "worried", "pained", "cross", "sad"];

    const int Smile = 3, Laugh = 4, Surprised = 5, Pained = 7;
    static readonly string[] s_faces = [.. Faces.Select(static (_, i) => $"face.{i + 1:00}")];

    [Authored] SceneObject m_ctrlPelvis = null!, m_head = null!, m_armFar = null!, m_armNear = null!;
    [Authored] SceneObject? m_legFar, m_legNear, m_tail, m_item, m_linkEmoObj, m_mouth;
    [Authored] Sprite m_face = null!;

    /// <summary>What the hand usually has.</summary>
    [Authored] public SceneObject[] m_usual = [];

    /// <summary>
    /// Who bows deeper than this, in degrees, lays down what they hold, so that their face is free.
    /// </summary>
    const float Bowed = -30, LaysDown = 2.7f;

    static readonly Vector3 s_top = new(0, 200, 0), s_sign = new(64, 16, 0);

    /// <summary>From the middle of a sign to its side, and from its usual place to below the balloons.</summary>
    const float HalfSign = 24, BelowWords = 4;

    static readonly Colour s_ghost = Colour.Parse("CFE0FF");

    /// <summary>What is left of a ghost's own colours.</summary>
    const float Shine = 0.65f;

    Sprite[]? m_sprites;
    string m_move = "";
    float m_second;
    Pose m_before = Pose.Rest;
    bool m_faded = true;
    Vector3 m_hips;

    /// <summary>As it stands now.</summary>
    public Pose Pose { get; private set; } = Pose.Rest;

    /// <summary>Whose own ways it has: a character's number.</summary>
    public int Who { get; set; }

    /// <summary>Signs hang so much higher, over what is around it.</summary>
    public float SignLift { get; set; }

    /// <summary>Large signs hang beside the head, where neither hat nor words hide them.</summary>
    public float SignSize { get; set; }

    /// <summary>Where things in the hand hang, upright, and hats sit.</summary>
    public SceneObject Hand => m_item ?? m_armFar;
    public SceneObject Head => m_head;
    public SceneObject Hips => m_ctrlPelvis;
    public Sprite Face => m_face;

    /// <summary>In the middle of a move after which it goes on as before.</summary>
    public bool IsPassing { get; set; }

    /// <summary>Where they are going, in the units of <see cref="Role.Way"/>; nothing for whoever stands.</summary>
    public Vector3? WayEnd { get; set; }

    public bool LooksLeft
    {
        get;
        set { if (field != value) { field = value; Turn(); } }
    }

    /// <summary>Beside that of its parent.</summary>
    public float Size
    {
        get;
        set { if (field != value) { field = value; Turn(); } }
    } = 1;

    /// <summary>What the animator played is over.</summary>
    public void TakeOver()
    {
        if (Object.Get<Animator>() is { } animator) animator.Weight = 0;
    }

    public void HideItem(bool hidden)
    {
        foreach (var usual in m_usual) usual.Active = !hidden;
    }

    /// <summary>Whoever will need their hands has left at home what they usually hold.</summary>
    public void EmptyHands()
    {
        HideItem(true);
        m_usual = [];
    }

    /// <summary>Ghosts can be seen through, and are a little blue.</summary>
    public void ShowPale(bool pale)
    {
        if (Figure.Get<Opacity>() is not { } opacity) Figure.Add(opacity = new());
        if (opacity.Value < 1 == pale) return;
        opacity.Value = pale ? 0.72f : 1;
        Dye();
    }

    /// <summary>Less than 1 for whoever stands beside the light.</summary>
    public float Light
    {
        get;
        set { if (field != value) { field = value; Dye(); } }
    } = 1;

    void Dye()
    {
        // Ghosts have a light of their own.
        bool pale = Figure.Get<Opacity>() is { Value: < 1 };
        byte light = (byte)(255 * Light);
        var colour = pale ? s_ghost : new(light, light, (byte)Math.Min(255, light * 1.06f));
        // Their paper shines through, so that dark hair is pale, too.
        foreach (var sprite in m_sprites ??= [.. Figure.All<Sprite>()])
            sprite.Tint = pale && !sprite.Object.Name.StartsWith("Rim.", StringComparison.Ordinal)
                ? colour.WithAlpha(Shine) : colour;
    }

    /// <summary>All of it: turned round and sized as a whole.</summary>
    public SceneObject Figure => field ??= Object.Above<CharactorSdScript>()?.ctrlAngleObj ?? Object;

    void Turn()
    {
        Figure.Size = new(LooksLeft ? -Size : Size, Size, 1);
        FaceSign();
    }

    /// <summary>Signs over the head can be read from either side.</summary>
    void FaceSign()
    {
        if (m_linkEmoObj != null) m_linkEmoObj.Size = new(LooksLeft == Object.Size.X > 0 ? -1 : 1, 1, 1);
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

    /// <summary>Where in that move it stands.</summary>
    [Authored]
    public float Second
    {
        get => m_second;
        set
        {
            // A loop that begins again has been faded into before.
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
        Object.Size = new(pose.Of(Joint.Wide), 1, 1);
        Turn(Object, pose.Of(Joint.Turn));
        m_ctrlPelvis.Place = m_hips with { Y = m_hips.Y + pose.Of(Joint.HipsY) };
        Turn(m_ctrlPelvis, pose.Of(Joint.Hips));
        Turn(m_head, pose.Of(Joint.Head));
        Turn(m_armFar, pose.Of(Joint.Far));
        Turn(m_armNear, pose.Of(Joint.Near));
        Turn(m_legFar, pose.Of(Joint.LegFar));
        Turn(m_legNear, pose.Of(Joint.LegNear));
        Turn(m_tail, pose.Of(Joint.Tail));
        // What hangs from the hand keeps upright, but bows with its holder, or else it would cross their face.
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

    /// <param name="speaks">In the middle of a word: the mouth is open.</param>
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
