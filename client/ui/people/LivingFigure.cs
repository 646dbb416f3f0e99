namespace Quorel.Ui.People;

/// <summary>
/// A large figure that breathes, blinks, looks about, speaks with a moving mouth and answers to fingers. It is put
/// together from the pictures of its body's parts, each on its joint; see the pictures called "Live".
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
    const float MaxFirstStep = 0.04f;
    const int FirstFrameCount = 3;

    /// <summary>The number of figures on a card that shows a chorus instead of one actor.</summary>
    const int ChorusSize = 8;

    /// <summary>The seconds by which each figure of a chorus begins a move after the one before.</summary>
    const float ChorusDelay = 0.1f;

    /// <summary>
    /// The seconds by which each figure of a chorus leaves after the one before: fewer than for other moves, since the
    /// next character waits to speak.
    /// </summary>
    const float ChorusLeaveDelay = 0.04f;

    /// <summary>
    /// The figure that moves last: a move goes through a chorus along the back row, and returns along the front row.
    /// </summary>
    const int LastFollowerIndex = ChorusSize / 2 - 1;

    /// <summary>The size of a chorus's figures compared with a single one, and so how far their heads move.</summary>
    const float ChorusScale = 0.66f;

    /// <summary>
    /// The greatest depth of paper edges and shadows, which lie behind the pictures of all figures.
    /// </summary>
    const int EdgeDepth = 1;

    /// <summary>How many depths the pictures of one figure take.</summary>
    const int DepthsPerFigure = 12;

    const int LimbCount = (int)Limb.Near + 1;

    /// <summary>The height of the neck in drawings that name no neck, in units.</summary>
    const float UsualNeckHeight = Height * 0.6f;

    /// <summary>The limbs whose movement goes to the other side when a move is played to the other side.</summary>
    static readonly Limb[] s_sidewaysLimbs = [Limb.X, Limb.Turn, Limb.Head, Limb.FaceX];

    /// <summary>The limbs that move less in the smaller figures of a chorus.</summary>
    static readonly Limb[] s_limbsScaledInChorus = [Limb.HeadY, Limb.FaceX, Limb.FaceY, Limb.Chest];

    [Authored]
    SceneObject m_all = null!, m_body = null!, m_upper = null!, m_back = null!, m_head = null!,
        m_face = null!, m_far = null!, m_near = null!, m_over = null!, m_thing = null!;

    /// <summary>The only picture of a figure without neck and arms, which just sways and stretches.</summary>
    [Authored] SceneObject m_onlyPicture = null!;
    SceneObject WholeFigure => m_all;
    SceneObject HairBehindHead => m_back;
    SceneObject HairOverClothes => m_over;
    SceneObject FarArm => m_far;
    SceneObject NearArm => m_near;
    SceneObject WornThing => m_thing;

    static readonly Vector3 s_shadowOffset = new(4, -8, 0);

    /// <summary>The pose that the moves have given each limb, and the pose in which the present move began.</summary>
    readonly float[] m_pose = new float[LimbCount], m_startPose = new float[LimbCount];
    Sprite[]? m_sprites;
    int m_charaId;

    bool m_canMoveFarArm, m_canMoveNearArm;

    /// <summary>Whether the figure is drawn on <see cref="m_onlyPicture"/> alone.</summary>
    bool m_hasOnlyOnePicture;

    /// <summary>
    /// When a card shows a chorus: all its figures but the first, whose moves they follow. The names of each figure's
    /// pictures begin with the figure's number.
    /// </summary>
    LivingFigure[] m_otherChorusFigures = [];
    string m_picturePrefix = "";
    Vector2 m_neckPosition;

    /// <summary>Whether the figure hasn't been seen yet, so that its first move begins without a transition.</summary>
    bool m_isFirstMoveDue;

    /// <summary>The present move, with the arguments of <see cref="Play"/>.</summary>
    Motion<Limb>? m_move;
    float m_moveStrength = 1, m_moveSide = 1;
    Action? m_onMoveEnd;

    /// <summary>The seconds for which the present move has gone on; below 0 the move still waits.</summary>
    float m_moveTime;

    /// <summary>Seconds since a move began or ended.</summary>
    float m_transitionTime = 1;

    /// <summary>The frame in which the last move began.</summary>
    int m_moveStartFrame;

    static LivingBook Choreography => LivingBook.Current;

    /// <summary>Shows a character's figure from its pictures; null shows nobody.</summary>
    public void Show(Atlas? pictures, int charaId)
    {
        m_sprites ??= [.. Object.FindAll<Sprite>()];
        bool isChorus = pictures?.Find("1/body") != null; // its pictures are numbered by figure
        if (isChorus && m_otherChorusFigures.Length == 0) m_otherChorusFigures = CreateOtherChorusFigures();
        for (int i = 0; i < m_otherChorusFigures.Length; i++)
        {
            m_otherChorusFigures[i].Object.Active = isChorus;
            int figureNumber = i + 2;
            if (isChorus) m_otherChorusFigures[i].Show(pictures, charaId: 0, picturePrefix: $"{figureNumber}/");
        }
        Show(pictures, charaId, isChorus ? "1/" : "");
    }

    LivingFigure[] CreateOtherChorusFigures()
    {
        var pattern = Template.Of(Object);
        var otherFigures = new LivingFigure[ChorusSize - 1];
        for (int i = 0; i < otherFigures.Length; i++)
        {
            var copy = pattern.Copy(Object, NewPlace.OfParent);
            copy.Get<Panel>()!.Discard();
            otherFigures[i] = copy.Get<LivingFigure>()!;
            // Different times keep the figures from breathing, blinking and moving in step.
            otherFigures[i].m_time = i;
            float firstDelay = i + 0.5f;
            otherFigures[i].m_blinkDelay = firstDelay;
            otherFigures[i].m_lookDelay = otherFigures[i].m_weightShiftDelay = firstDelay;
            otherFigures[i].m_sprites = [.. copy.FindAll<Sprite>()];
            int addedDepth = (i + 1) * DepthsPerFigure;
            foreach (var sprite in otherFigures[i].m_sprites!)
                if (sprite.Depth > EdgeDepth) sprite.Depth += addedDepth;
        }
        return otherFigures;
    }

    void Show(Atlas? pictures, int charaId, string picturePrefix)
    {
        m_charaId = charaId;
        m_picturePrefix = picturePrefix;
        foreach (var sprite in m_sprites!)
        {
            string nameWithoutPrefix = sprite.Name[(sprite.Name.IndexOf('/') + 1)..];
            sprite.Atlas = pictures;
            sprite.Name = picturePrefix + nameWithoutPrefix;
        }
        m_hasOnlyOnePicture = pictures?.Find("whole") != null;
        m_onlyPicture.Active = m_hasOnlyOnePicture;
        m_upper.Active = m_body.Active = !m_hasOnlyOnePicture;
        var neck = FindJoint(pictures, picturePrefix + "at.neck") ?? new(0, UsualNeckHeight);
        foreach (var joint in (SceneObject[])[m_head, HairBehindHead, HairOverClothes]) SetPivot(joint, neck);
        foreach (var picture in (SceneObject[])[m_body, WornThing, m_onlyPicture]) SetPivot(picture, joint: default);
        var farShoulder = FindJoint(pictures, picturePrefix + "at.far");
        var nearShoulder = FindJoint(pictures, picturePrefix + "at.near");
        SetPivot(FarArm, farShoulder ?? neck);
        SetPivot(NearArm, nearShoulder ?? neck);
        m_canMoveFarArm = farShoulder != null;
        m_canMoveNearArm = nearShoulder != null;
        m_neckPosition = neck;
        Arms = [.. new[] { "far", "near" }.Select(arm => FindPlace(pictures, picturePrefix + arm)).OfType<Area>()];
        m_isFirstMoveDue = true;
        // The figure that was here before may have left to the side, so the new one is put back to the middle.
        PlaceFigure(WholeFigure, new float[LimbCount], footX: 0);
        ResetState();
        UpdatePose(step: 0);
    }

    bool IsInChorus => m_picturePrefix != "";

    /// <summary>The figures of a chorus that do the same as this one.</summary>
    ReadOnlySpan<LivingFigure> ChorusFollowers => IsInChorus ? m_otherChorusFigures : [];

    /// <summary>
    /// Moves a limb's origin to its joint, so that its pictures turn around the joint but stay where they are. The
    /// shadow falls to the right.
    /// </summary>
    static void SetPivot(SceneObject limb, Vector2 joint)
    {
        limb.Position = new(joint, 0);
        var picturePosition = new Vector3(-joint.X, Height / 2 - joint.Y, 0);
        foreach (var picture in limb.FindAll<Sprite>())
        {
            bool isShadow = picture.Object.Name == "Shade";
            picture.Object.Position = picturePosition + (isShadow ? s_shadowOffset : default);
        }
    }

    /// <summary>
    /// A joint's place from the middle of the picture's lower edge, in units; null when the drawing hasn't got that
    /// joint. The joint is in the middle of a small sprite.
    /// </summary>
    static Vector2? FindJoint(Atlas? pictures, string name) => FindPlace(pictures, name)?.Centre;

    /// <summary>
    /// A sprite's place from the middle of the whole drawing's lower edge, in units; null when the drawing hasn't got
    /// that sprite. The sprite's empty border reaches to the edges of the whole drawing.
    /// </summary>
    static Area? FindPlace(Atlas? pictures, string name)
    {
        if (pictures?.Find(name) is not { } sprite) return null;
        var drawingSize = sprite.SizeWithoutPad;
        float unitsPerPixel = Width / drawingSize.X;
        return new((-sprite.Pad.Left - drawingSize.X / 2) * unitsPerPixel,
            (drawingSize.Y + sprite.Pad.Top - sprite.Height) * unitsPerPixel,
            sprite.Width * unitsPerPixel, sprite.Height * unitsPerPixel);
    }

    /// <summary>Plays a move, after which the figure goes on as before.</summary>
    /// <param name="strength">How strong the move is; 1 is usual.</param>
    /// <param name="side">-1 plays the move to the other side.</param>
    /// <param name="delay">Seconds until the move begins.</param>
    public void Play(string name, Action? onFinished = null, float strength = 1, float side = 1, float delay = 0)
    {
        var followers = ChorusFollowers;
        for (int i = 0; i < followers.Length; i++)
        {
            bool isInBackRow = i < LastFollowerIndex;
            int figuresMovedBefore = isInBackRow ? i + 1 : ChorusSize - 1 - (i - LastFollowerIndex);
            float delayPerFigure = name == "leave" ? ChorusLeaveDelay : ChorusDelay;
            float followerDelay = delay + figuresMovedBefore * delayPerFigure;
            followers[i].Play(name, i == LastFollowerIndex ? onFinished : null, strength, side, followerDelay);
        }
        // A chorus has finished when its last figure has.
        if (followers.Length > 0) onFinished = null;
        var onPreviousEnd = m_onMoveEnd;
        m_onMoveEnd = null;
        onPreviousEnd?.Invoke();
        m_pose.CopyTo(m_startPose, 0);
        m_moveStartFrame = Time.Frame;
        m_move = Choreography.FindMove(name);
        m_moveTime = -delay; // below 0 the move waits
        m_moveStrength = strength;
        m_moveSide = side;
        m_onMoveEnd = onFinished;
        bool isFirstMove = m_isFirstMoveDue;
        m_transitionTime = isFirstMove ? Motion<Limb>.TransitionDuration : 0;
        m_faceOfMove = default;
        m_isFirstMoveDue = false;
        if (m_move == null) EndMove();
        else if (isFirstMove) UpdatePose(step: 0);
    }

    public bool IsPlaying => m_move != null || IsLastFollowerPlaying;

    bool IsLastFollowerPlaying =>
        ChorusFollowers is { Length: > 0 } followers && followers[LastFollowerIndex].IsPlaying;

    /// <summary>The places of the arms at rest, from the middle of the figure's lower edge, in units.</summary>
    public IReadOnlyList<Area> Arms { get; private set; } = [];

    /// <summary>Where the neck comes out of the clothes, in the scene.</summary>
    public Vector3 NeckPosition => m_head.ScenePosition;

    /// <summary>The depths of two figures on a page: behind everything else there, and one before the other.</summary>
    public const int BackDepth = -3, FrontDepth = -2;
    public int Depth { set => Object.Get<Panel>()!.Depth = value; }

    void EndMove()
    {
        m_pose.CopyTo(m_startPose, 0);
        m_move = null;
        m_faceOfMove = default;
        m_transitionTime = 0;
        var onMoveEnd = m_onMoveEnd;
        m_onMoveEnd = null;
        onMoveEnd?.Invoke();
    }

    protected override void Tick(float step)
    {
        UpdateIdleState(step);
        UpdatePose(step);
        ShowFace(step);
    }

    void UpdatePose(float step)
    {
        bool isInFirstFrames = Time.Frame <= m_moveStartFrame + FirstFrameCount;
        if (isInFirstFrames) step = Math.Min(step, MaxFirstStep);
        m_transitionTime += step;
        if (m_move != null)
        {
            m_moveTime += step;
            ApplyFaceChanges(m_move, m_moveTime);
            if (m_moveTime >= m_move.Seconds) EndMove();
        }
        Span<float> pose = stackalloc float[LimbCount];
        ComputePose(pose);
        if (m_hasOnlyOnePicture) ApplyPoseToOnlyPicture(pose);
        else ApplyPose(pose);
    }

    void ComputePose(Span<float> pose)
    {
        pose.Clear();
        AddMove(m_move, pose, Math.Max(0, m_moveTime), m_moveStrength);
        if (m_moveSide < 0)
            foreach (var limb in s_sidewaysLimbs) pose[(int)limb] *= -1;
        float progress = m_transitionTime / Motion<Limb>.TransitionDuration;
        // The pose that the last move has left changes slowly into the new one.
        if (progress < 1)
            for (int i = 0; i < pose.Length; i++) pose[i] = m_startPose[i] + (pose[i] - m_startPose[i]) * progress;
        pose.CopyTo(m_pose);
        AddIdleMotion(pose);
        if (IsInChorus)
            foreach (var limb in s_limbsScaledInChorus) pose[(int)limb] *= ChorusScale;
    }

    /// <summary>Adds what a move does with each limb at a second, since several moves can go on at once.</summary>
    static void AddMove(Motion<Limb>? move, Span<float> pose, float seconds, float strength = 1)
    {
        foreach (var track in move?.Tracks ?? [])
            pose[(int)track.Joint] += strength * track.GetValue(move!.GetMoveTime(seconds));
    }

    void ApplyPose(Span<float> pose)
    {
        // The figures of a chorus stand side by side in one drawing, each below its own neck.
        PlaceFigure(WholeFigure, pose, footX: IsInChorus ? m_neckPosition.X : 0);
        float chestRise = pose[(int)Limb.Chest], headAngle = pose[(int)Limb.Head];
        // The body stretches so that the neck rises with the chest.
        m_body.Scale = new(1, 1 + chestRise / m_neckPosition.Y, 1);
        m_upper.Position = new(0, chestRise, 0);
        var neckPosition = new Vector3(m_neckPosition.X, m_neckPosition.Y + pose[(int)Limb.HeadY], 0);
        m_head.Position = HairBehindHead.Position = HairOverClothes.Position = neckPosition;
        m_head.RotationDegrees = new(0, 0, headAngle);
        // The hair behind the head and over it turns only half as far as the head.
        HairBehindHead.RotationDegrees = HairOverClothes.RotationDegrees = new(0, 0, headAngle / 2);
        m_face.Position = new(pose[(int)Limb.FaceX], pose[(int)Limb.FaceY], 0);
        if (m_canMoveFarArm) FarArm.RotationDegrees = new(0, 0, pose[(int)Limb.Far]);
        if (m_canMoveNearArm) NearArm.RotationDegrees = new(0, 0, pose[(int)Limb.Near]);
    }

    void ApplyPoseToOnlyPicture(Span<float> pose)
    {
        // The whole figure turns a little where others turn their heads, and stretches where others raise them.
        pose[(int)Limb.Turn] += pose[(int)Limb.Head] / 4;
        PlaceFigure(WholeFigure, pose, footX: 0);
        float rise = pose[(int)Limb.Chest] + pose[(int)Limb.HeadY];
        m_onlyPicture.Scale = new(1, 1 + rise / Height, 1);
    }

    /// <param name="footX">The horizontal place of the foot, around which the figure turns.</param>
    static void PlaceFigure(SceneObject figure, Span<float> pose, float footX)
    {
        float turn = pose[(int)Limb.Turn], scale = 1 + pose[(int)Limb.Size];
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        // The figure turns around its foot, not around the origin of its object.
        float footDistance = footX * scale;
        var footShift = new Vector3(footDistance * (1 - cos), -(footDistance * sin), 0);
        figure.Position = new Vector3(pose[(int)Limb.X], pose[(int)Limb.Y], 0) + footShift;
        figure.RotationDegrees = new(0, 0, turn);
        figure.Scale = new(scale, scale, 1);
    }
}
