namespace Quorel.Ui.People;

/// <summary>
/// A large figure that breathes, blinks, looks about, speaks with a moving mouth and answers to fingers. It is put
/// together from the sheets of its card, each on its joint; see the pictures called "Live".
/// </summary>
public sealed partial class LivingFigure : Component
{
    /// <summary>
    /// The size of a figure's picture, in units. Places on a figure count from the picture's lower edge.
    /// </summary>
    public const float Width = 800, Height = 1000;

    /// <summary>
    /// The longest step in the first frames of a move, in seconds. A new figure is drawn for the first time then, which
    /// may take long, and its move must still be seen from the beginning.
    /// </summary>
    const float LongestFirst = 0.04f;
    const int FirstFrames = 3;

    /// <summary>The seconds by which each figure of a choir begins a move after the one before.</summary>
    const float Later = 0.1f;

    /// <summary>
    /// The shorter delay between a choir's figures when they leave, since the next figure has something to say.
    /// </summary>
    const float Hurried = 0.04f;
    const int Choir = 8;

    /// <summary>The size of a choir's figures compared with a single one, and so how far their heads move.</summary>
    const float Small = 0.66f;

    /// <summary>
    /// The greatest depth of paper edges and shadows, which lie behind the sheets of all figures; and how many depths
    /// the sheets of one figure take.
    /// </summary>
    const int Edges = 1, Sheets = 12;

    const int Limbs = (int)Limb.Near + 1;

    [Authored]
    SceneObject m_all = null!, m_body = null!, m_upper = null!, m_back = null!, m_head = null!,
        m_face = null!, m_far = null!, m_near = null!, m_over = null!, m_thing = null!;

    /// <summary>The only sheet of a figure without neck and arms, which just sways and stretches.</summary>
    [Authored] SceneObject m_whole = null!;

    static readonly Vector3 s_shade = new(4, -8, 0);

    /// <summary>The pose that the moves have given each limb, and the pose in which the present move began.</summary>
    readonly float[] m_pose = new float[Limbs], m_before = new float[Limbs];
    Sprite[]? m_sprites;
    int m_who;

    /// <summary>Whether the drawing has arms that can move, and whether it is a single sheet.</summary>
    bool m_farMoves, m_nearMoves, m_isWhole;

    /// <summary>
    /// The other figures of a choir, which follow its first one. Each figure has sheets of its own, whose names begin
    /// with its mark.
    /// </summary>
    LivingFigure[] m_others = [];
    string m_mark = "";
    Vector2 m_neck;

    /// <summary>Whether the figure hasn't been seen yet, so that its first move begins without a transition.</summary>
    bool m_fresh;

    /// <summary>
    /// The present move with the arguments of <see cref="Play"/>, and the second at which it is; below 0 the move still
    /// waits.
    /// </summary>
    Motion<Limb>? m_move;
    float m_second, m_strength = 1, m_side = 1;
    Action? m_then;

    /// <summary>Seconds since a move began or ended, and the frame in which the last one began.</summary>
    float m_sinceMove = 1;
    int m_begun;

    static LivingBook Book => LivingBook.Current;

    /// <summary>Shows a character's figure from its sheets; null shows nobody.</summary>
    public void Show(Atlas? sheets, int who)
    {
        m_sprites ??= [.. Object.All<Sprite>()];
        bool isChoir = sheets?.Find("1/body") != null;
        if (isChoir && m_others.Length == 0) m_others = Others();
        for (int i = 0; i < m_others.Length; i++)
        {
            m_others[i].Object.Active = isChoir;
            if (isChoir) m_others[i].Show(sheets, 0, $"{i + 2}/");
        }
        Show(sheets, who, isChoir ? "1/" : "");
    }

    LivingFigure[] Others()
    {
        var pattern = Template.Of(Object);
        var others = new LivingFigure[Choir - 1];
        for (int i = 0; i < others.Length; i++)
        {
            var other = pattern.Copy(Object, Keep.Nothing);
            other.Get<Panel>()!.Discard();
            others[i] = other.Get<LivingFigure>()!;
            others[i].m_time = i;
            others[i].m_toBlink = others[i].m_toLook = others[i].m_toShift = i + 0.5f;
            foreach (var sprite in others[i].m_sprites = [.. other.All<Sprite>()])
                if (sprite.Depth > Edges) sprite.Depth += (i + 1) * Sheets;
        }
        return others;
    }

    void Show(Atlas? sheets, int who, string mark)
    {
        (m_who, m_mark) = (who, mark);
        foreach (var sprite in m_sprites!)
            (sprite.Atlas, sprite.Name) = (sheets, mark + sprite.Name[(sprite.Name.IndexOf('/') + 1)..]);
        m_isWhole = sheets?.Find("whole") != null;
        m_whole.Active = m_isWhole;
        m_upper.Active = m_body.Active = !m_isWhole;
        var neck = JointOf(sheets, mark + "at.neck") ?? new(0, Height * 0.6f);
        foreach (var joint in (SceneObject[])[m_head, m_back, m_over]) Hang(joint, neck);
        foreach (var sheet in (SceneObject[])[m_body, m_thing, m_whole]) Hang(sheet, default);
        Vector2? far = JointOf(sheets, mark + "at.far"), near = JointOf(sheets, mark + "at.near");
        Hang(m_far, far ?? neck);
        Hang(m_near, near ?? neck);
        (m_farMoves, m_nearMoves) = (far != null, near != null);
        (m_neck, m_fresh) = (neck, true);
        // The figure that was here before may have left to the side.
        Stand(m_all, new float[Limbs], 0);
        Calm();
        Move(0);
    }

    /// <summary>The figures of a choir that do the same as this one.</summary>
    ReadOnlySpan<LivingFigure> Followers => m_mark == "" ? [] : m_others;

    /// <summary>
    /// Moves a limb's origin to its joint, so that its sheets turn around the joint but stay where they are. The shadow
    /// falls to the right.
    /// </summary>
    static void Hang(SceneObject limb, Vector2 joint)
    {
        limb.Place = new(joint, 0);
        foreach (var sheet in limb.All<Sprite>()) sheet.Object.Place =
            new Vector3(-joint.X, Height / 2 - joint.Y, 0) + (sheet.Object.Name == "Shade" ? s_shade : default);
    }

    /// <summary>
    /// A joint's place from the middle of the picture's lower edge, in units; null when the drawing hasn't got that
    /// joint.
    /// </summary>
    static Vector2? JointOf(Atlas? sheets, string name) =>
        sheets?.Find(name) is not { } mark
            ? null
            : new Vector2(-mark.Pad.Left + mark.Width / 2 - mark.Body.X / 2,
                mark.Body.Y + mark.Pad.Top - mark.Height / 2) * (Width / mark.Body.X);

    /// <summary>Plays a move, after which the figure goes on as before.</summary>
    /// <param name="strength">How strong the move is; 1 is usual.</param>
    /// <param name="side">-1 plays the move to the other side.</param>
    /// <param name="after">Seconds until the move begins.</param>
    public void Play(string name, Action? then = null, float strength = 1, float side = 1, float after = 0)
    {
        var followers = Followers;
        for (int i = 0; i < followers.Length; i++)
        {
            // A move goes through the choir along the row at the back, and returns along the front.
            int place = i < Choir / 2 - 1 ? i + 1 : Choir + Choir / 2 - 2 - i;
            followers[i].Play(name, place == Choir - 1 ? then : null, strength, side,
                after + place * (name == "leave" ? Hurried : Later));
        }
        if (followers.Length > 0) then = null;
        var before = m_then;
        m_then = null;
        before?.Invoke();
        m_pose.CopyTo(m_before, 0);
        m_begun = Time.Frame;
        (m_move, m_second, m_strength, m_side, m_sinceMove, m_then) = (Book.Find(name), -after, strength, side,
            m_fresh ? Motion<Limb>.Fade : 0, then);
        bool first = m_fresh;
        (m_worn, m_fresh) = (default, false);
        if (m_move == null) End();
        else if (first) Move(0);
    }

    public bool IsPlaying => m_move != null || Followers is { Length: > 0 } others && others[Choir / 2 - 1].IsPlaying;

    /// <summary>Where the neck comes out of the clothes, in the scene.</summary>
    public Vector3 Collar => m_head.ScenePlace;

    /// <summary>The depths of two figures on a page: behind everything else there, and one before the other.</summary>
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
        if (Time.Frame <= m_begun + FirstFrames) step = Math.Min(step, LongestFirst);
        m_sinceMove += step;
        if (m_move != null)
        {
            m_second += step;
            Wear(m_move, m_second);
            if (m_second >= m_move.Seconds) End();
        }
        Span<float> pose = stackalloc float[Limbs];
        Pose(pose);
        if (m_isWhole) PutWhole(pose);
        else Put(pose);
    }

    void Pose(Span<float> pose)
    {
        pose.Clear();
        Add(m_move, pose, Math.Max(0, m_second), m_strength);
        if (m_side < 0)
            foreach (var limb in (ReadOnlySpan<Limb>)[Limb.X, Limb.Turn, Limb.Head, Limb.FaceX]) pose[(int)limb] *= -1;
        float part = m_sinceMove / Motion<Limb>.Fade;
        // The pose that the last move has left changes slowly into the new one.
        if (part < 1)
            for (int i = 0; i < pose.Length; i++) pose[i] = m_before[i] + (pose[i] - m_before[i]) * part;
        pose.CopyTo(m_pose);
        AddLife(pose);
        if (m_mark != "")
            foreach (var limb in (ReadOnlySpan<Limb>)[Limb.HeadY, Limb.FaceX, Limb.FaceY, Limb.Chest])
                pose[(int)limb] *= Small;
    }

    /// <summary>Adds what a move does with each limb at a second, since several moves can go on at once.</summary>
    static void Add(Motion<Limb>? move, Span<float> pose, float seconds, float strength = 1)
    {
        foreach (var track in move?.Tracks ?? [])
            pose[(int)track.Joint] += strength * track.At(move!.InRound(seconds));
    }

    void Put(Span<float> pose)
    {
        Stand(m_all, pose, m_mark == "" ? 0 : m_neck.X);
        float chest = pose[(int)Limb.Chest], head = pose[(int)Limb.Head];
        m_body.Scale = new(1, 1 + chest / m_neck.Y, 1);
        m_upper.Place = new(0, chest, 0);
        var up = new Vector3(m_neck.X, m_neck.Y + pose[(int)Limb.HeadY], 0);
        m_head.Place = m_back.Place = m_over.Place = up;
        m_head.TurnDegrees = new(0, 0, head);
        m_back.TurnDegrees = m_over.TurnDegrees = new(0, 0, head / 2);
        m_face.Place = new(pose[(int)Limb.FaceX], pose[(int)Limb.FaceY], 0);
        if (m_farMoves) m_far.TurnDegrees = new(0, 0, pose[(int)Limb.Far]);
        if (m_nearMoves) m_near.TurnDegrees = new(0, 0, pose[(int)Limb.Near]);
    }

    void PutWhole(Span<float> pose)
    {
        pose[(int)Limb.Turn] += pose[(int)Limb.Head] / 4;
        Stand(m_all, pose, 0);
        m_whole.Scale = new(1, 1 + (pose[(int)Limb.Chest] + pose[(int)Limb.HeadY]) / Height, 1);
    }

    /// <param name="foot">The horizontal place of the foot, around which the figure turns.</param>
    static void Stand(SceneObject all, Span<float> pose, float foot)
    {
        float turn = pose[(int)Limb.Turn], size = 1 + pose[(int)Limb.Size];
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        all.Place = new(pose[(int)Limb.X] + foot * size * (1 - cos), pose[(int)Limb.Y] - foot * size * sin, 0);
        all.TurnDegrees = new(0, 0, turn);
        all.Scale = new(size, size, 1);
    }
}
