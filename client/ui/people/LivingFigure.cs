namespace Quorel.Ui.People;

/// <summary>
/// Somebody in large, who is never a picture: breathes, blinks, looks about, speaks with a moving mouth and answers fingers. The figure is put together from
/// the sheets of its card, each on its joint; see the pictures called "Live".
/// </summary>
public sealed partial class LivingFigure : Component
{
    /// <summary>The picture in units, from whose lower edge everything is moved.</summary>
    public const float Width = 800, Height = 1000;

    /// <summary>Seconds from one move into the next.</summary>
    const float Fade = 0.1f;

    /// <summary>In a row one after the other does the same.</summary>
    const float Later = 0.1f;

    [Authored] SceneObject m_all = null!, m_body = null!, m_upper = null!, m_back = null!, m_head = null!, m_face = null!, m_far = null!, m_near = null!,
        m_over = null!, m_thing = null!;
    [Authored] SceneObject[] m_one = [];

    static readonly Vector3 s_shade = new(4, -8, 0);

    readonly float[] m_pose = new float[LivingMove.Limbs], m_before = new float[LivingMove.Limbs];
    Sprite[]? m_sprites;
    int m_who, m_row;
    bool m_farMoves, m_nearMoves;
    Vector2 m_neck;

    /// <summary>Nobody has seen it yet, so the first move begins at once.</summary>
    bool m_fresh;
    LivingMove? m_move;
    float m_second, m_strength = 1, m_side = 1, m_sinceMove = 1;
    Action? m_then;

    static LivingBook Book => LivingBook.Current;

    /// <summary>Whose sheets they are; null for nobody.</summary>
    public void Show(Atlas? sheets, int who)
    {
        m_who = who;
        foreach (var sprite in m_sprites ??= [.. Object.All<Sprite>()]) sprite.Atlas = sheets;
        m_row = 0;
        while (m_row < m_one.Length && sheets?.Find($"one{m_row + 1}") != null) m_row++;
        for (int i = 0; i < m_one.Length; i++) m_one[i].Active = i < m_row;
        m_upper.Active = m_body.Active = m_row == 0;
        var neck = JointOf(sheets, "at.neck") ?? new(0, Height * 0.6f);
        foreach (var joint in (SceneObject[])[m_head, m_back, m_over]) Hang(joint, neck);
        foreach (var sheet in (SceneObject[])[m_body, m_thing, .. m_one]) Hang(sheet, default);
        Hang(m_far, JointOf(sheets, "at.far") ?? neck);
        Hang(m_near, JointOf(sheets, "at.near") ?? neck);
        (m_farMoves, m_nearMoves) = (sheets?.Find("at.far") != null, sheets?.Find("at.near") != null);
        (m_neck, m_fresh) = (neck, true);
        // Whoever was here before has left to the side.
        Stand(m_all, new float[LivingMove.Limbs], 0);
        Calm();
        Move(0);
    }

    /// <summary>The sheets stay where they are, and turn around the joint. The shadow falls to the right.</summary>
    static void Hang(SceneObject limb, Vector2 joint)
    {
        limb.Place = new(joint, 0);
        foreach (var sheet in limb.All<Sprite>()) sheet.Object.Place =
            new Vector3(-joint.X, Height / 2 - joint.Y, 0) + (sheet.Object.Name == "Shade" ? s_shade : default);
    }

    /// <summary>From the middle of the lower edge.</summary>
    static Vector2? JointOf(Atlas? sheets, string name) => sheets?.Find(name) is not { } mark ? null
        : new Vector2(-mark.Pad.Left + mark.Width / 2 - mark.Body.X / 2, mark.Body.Y + mark.Pad.Top - mark.Height / 2) * (Width / mark.Body.X);

    /// <summary>Does something, and then goes on as before.</summary>
    /// <param name="strength">How much of it.</param>
    /// <param name="side">-1 does it to the other side.</param>
    /// <param name="after">Seconds until it begins.</param>
    public void Play(string name, Action? then = null, float strength = 1, float side = 1, float after = 0)
    {
        var before = m_then;
        m_then = null;
        before?.Invoke();
        m_pose.CopyTo(m_before, 0);
        (m_move, m_second, m_strength, m_side, m_sinceMove, m_then) = (Book.Find(name), -after, strength, side, m_fresh ? Fade : 0, then);
        bool first = m_fresh;
        (m_worn, m_fresh) = (default, false);
        if (m_move == null) End();
        else if (first) Move(0);
    }

    public bool IsPlaying => m_move != null;

    /// <summary>Figures are behind everything else on their page, and one before the other.</summary>
    public const int Behind = -3, InFront = -2;
    public int Depth { set => Object.Get<Panel>()!.Depth = value; }

    void End()
    {
        m_pose.CopyTo(m_before, 0);
        (m_move, m_sinceMove, m_worn) = (null, 0, default);
        var then = m_then;
        m_then = null;
        then?.Invoke();
    }

    protected override void Tick(float step)
    {
        Live(step);
        Move(step);
        ShowFace(step);
    }

    void Move(float step)
    {
        m_sinceMove += step;
        if (m_move != null)
        {
            m_second += step;
            Wear(m_move, m_second);
            if (m_second >= m_move.Seconds + m_row * Later) End();
        }
        Span<float> pose = stackalloc float[LivingMove.Limbs];
        if (m_row == 0) Put(pose);
        for (int i = 0; i < m_row; i++) PutOne(m_one[i], pose, i * Later);
    }

    /// <summary>How everything stands, so many seconds ago.</summary>
    void Pose(Span<float> pose, float ago)
    {
        pose.Clear();
        m_move?.AddTo(pose, Math.Max(0, m_second - ago), m_strength);
        if (m_side < 0)
            foreach (var limb in (ReadOnlySpan<Limb>)[Limb.X, Limb.Turn, Limb.Head, Limb.FaceX]) pose[(int)limb] *= -1;
        float part = m_sinceMove / Fade;
        // What a move has left behind goes slowly.
        if (part < 1 && ago == 0)
            for (int i = 0; i < pose.Length; i++) pose[i] = m_before[i] + (pose[i] - m_before[i]) * part;
        pose.CopyTo(m_pose);
        AddLife(pose, ago);
    }

    void Put(Span<float> pose)
    {
        Pose(pose, 0);
        Stand(m_all, pose, 0);
        float chest = pose[(int)Limb.Chest], head = pose[(int)Limb.Head];
        m_body.Size = new(1, 1 + chest / m_neck.Y, 1);
        m_upper.Place = new(0, chest, 0);
        var up = new Vector3(m_neck.X, m_neck.Y + pose[(int)Limb.HeadY], 0);
        m_head.Place = m_back.Place = m_over.Place = up;
        m_head.TurnDegrees = new(0, 0, head);
        m_back.TurnDegrees = m_over.TurnDegrees = new(0, 0, head / 2);
        m_face.Place = new(pose[(int)Limb.FaceX], pose[(int)Limb.FaceY], 0);
        if (m_farMoves) m_far.TurnDegrees = new(0, 0, pose[(int)Limb.Far]);
        if (m_nearMoves) m_near.TurnDegrees = new(0, 0, pose[(int)Limb.Near]);
    }

    /// <summary>Sheets without joints only sway and stretch.</summary>
    void PutOne(SceneObject one, Span<float> pose, float ago)
    {
        Pose(pose, ago);
        Stand(one, pose, pose[(int)Limb.Head] / 4);
        one.Size *= new Vector3(1, 1 + (pose[(int)Limb.Chest] + pose[(int)Limb.HeadY]) / Height, 1);
    }

    static void Stand(SceneObject all, Span<float> pose, float more)
    {
        all.Place = new(pose[(int)Limb.X], pose[(int)Limb.Y], 0);
        all.TurnDegrees = new(0, 0, pose[(int)Limb.Turn] + more);
        float size = 1 + pose[(int)Limb.Size];
        all.Size = new(size, size, 1);
    }
}
