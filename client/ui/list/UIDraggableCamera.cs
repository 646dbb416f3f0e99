namespace Quorel.Ui.List;

/// <summary>
/// A list's camera, which fingers push over the list's items. When they let go, the camera moves on with its momentum;
/// when it has gone past the items, it springs back.
/// </summary>
public sealed class UIDraggableCamera : Component, IDragged
{
    public enum DragEffect { None, Momentum, MomentumAndSpring }

    const float SpringStrength = 13;

    /// <summary>How strongly the movements by finger and wheel are damped.</summary>
    const float MomentumDamping = 9, WheelDamping = 20;

    /// <summary>The momentum below which the camera stands still.</summary>
    const float MinMomentum = 0.01f;

    /// <summary>A smaller movement of the list's parent doesn't count as one.</summary>
    const float StillTolerance = 1e-13f;

    /// <summary>The momentum that the camera gets for a turn of the wheel by 1, spread over several frames.</summary>
    const float WheelMomentum = 69;

    /// <summary>How many units the camera goes altogether for a turn of the wheel by 1.</summary>
    const float WheelDistance = 458;

    /// <summary>
    /// The part of a finger's movement that becomes momentum, for each unit of <see cref="momentumAmount"/>.
    /// </summary>
    const float DragMomentum = 0.0067f;

    /// <summary>How far the camera may be above or below height 0 without springing back there.</summary>
    const float MinOffsetToSpringBack = 0.001f;

    /// <summary>The parent of the items, whose bounds limit the camera.</summary>
    [Authored] public SceneObject? rootForBounds;

    /// <summary>How far the camera goes when a finger moves by 1; an axis with 0 stands still.</summary>
    [Authored] public Vector2 scale = Vector2.One;

    /// <summary>How many rows of the list a notch of the wheel scrolls.</summary>
    [Authored] public float scrollWheelFactor;

    /// <summary>
    /// How many units the camera may go past the last item, to show it clear of anything that lies over the window's
    /// lower edge.
    /// </summary>
    [Authored] public float endRoom;

    /// <summary>
    /// How many units the camera may go before the first item of a horizontal list. The items then begin beside
    /// whatever covers the window's left part, and scroll out at the window's edge.
    /// </summary>
    public float RoomBeforeFirstItem { get; set; }
    [Authored] public DragEffect dragEffect = DragEffect.MomentumAndSpring;

    /// <summary>Whether the first movement after a press is ignored.</summary>
    [Authored] public bool smoothDragStart = true;
    [Authored] public float momentumAmount = 35;

    Camera? mCam;
    Vector2 mMomentum;
    float mScroll;
    bool mPressed, mDragStarted, m_quorelCamera, m_isPlayAnime;
    UIScrollViewCameraBase? m_camera;
    UIScrollViewCameraBase? OwnList => m_camera;
    Vector2 m_parentLastPos;
    Action? m_onSpringUpdate;

    /// <summary>Called after each movement by finger or momentum, and when the camera is switched on.</summary>
    public event Action? OnCameraDrag;
    public event Action? OnEndPress;

    /// <summary>Called after each step in which a spring pulls the camera back over the items.</summary>
    public event Action? OnSpring;

    /// <summary>Called when the list's parent has stopped moving.</summary>
    public event Action? OnCameraStop;

    public Vector2 currentMomentum { get => mMomentum; set => mMomentum = value; }

    public bool IsMove { get; set; } = true;

    /// <summary>Whether fingers and the wheel move the camera.</summary>
    public bool CanMove
    {
        get => IsMove;
        set => IsMove = value;
    }

    /// <summary>Whether the items' bounds aren't measured again while the camera moves.</summary>
    public bool FastScrollView { private get; set; }

    /// <summary>Whether the camera always springs back to height 0.</summary>
    public bool ConnectCardScene { private get; set; }
    bool AlwaysSpringsBack => ConnectCardScene;

    /// <summary>The items' bounds in the scene, when they were last measured.</summary>
    public Area Bounds { get; private set; }

    /// <summary>The part of the list that the finger is on; null without a finger.</summary>
    public DragForwarder? PressingDragCamera { get; set; }
    bool IDragged.TakesDrags => IsActive;

    bool BelongsToList => m_quorelCamera;
    public void SetupForQuorel() => m_quorelCamera = true;

    /// <summary>
    /// From now on asks the list for the bounds of its items, since it has objects only for the visible ones.
    /// </summary>
    public void SetupRecycle(UIScrollViewCameraBase camera)
    {
        m_camera = camera;
        SetBounds();
    }

    protected override void Shown()
    {
        if (OwnList != null) SetBounds();
        OnCameraDrag?.Invoke();
    }

    protected override void Begin()
    {
        m_parentLastPos = ParentPosition;
        mCam ??= Object.Get<Camera>();
        if (rootForBounds != null) return;
        App.LogError($"{Object} needs the 'Root For Bounds' parameter to be set");
        Enabled = false;
    }

    protected override void Paused(bool isInBackground)
    {
        if (BelongsToList) LoseMomentum();
    }

    public void StopCamera()
    {
        LoseMomentum();
        StopSpring();
    }

    void LoseMomentum()
    {
        mMomentum = default;
        mScroll = 0;
    }

    void StopSpring()
    {
        if (Object.Get<Spring>() is { } spring) spring.Enabled = false;
    }

    /// <summary>Pulls the camera to a place of the scene.</summary>
    public void BeginSpring(Vector3 pos, float strength, Action? onUpdate, Action? onFinished)
    {
        Spring.PullTo(Object, pos, strength, onUpdate, onFinished).IsTargetInScene = true;
        mMomentum = default;
    }

    public Area SetBounds()
    {
        var bounds = OwnList?.GetAllBounds() ?? (rootForBounds == null ? default : BoundsOfWidgets(rootForBounds));
        float endMargin = endRoom == 0 ? 0 : endRoom * rootForBounds!.SceneScale.Y,
            startMargin = RoomBeforeFirstItem == 0 ? 0 : RoomBeforeFirstItem * rootForBounds!.SceneScale.X;
        return Bounds = new(bounds.X - startMargin, bounds.Y - endMargin,
            bounds.Width + startMargin, bounds.Height + endMargin);
    }

    Area BoundsOfWidgets(SceneObject root)
    {
        Vector2 minCorner = new(float.MaxValue), maxCorner = new(float.MinValue);
        bool areAllHidden = root.Children.Count > 0;
        if (BelongsToList)
            foreach (var child in root.Children)
            {
                if (child.Get<UIScrollViewItem>() is not { Hide: false } item) continue;
                areAllHidden = false;
                if (item.widget is { Enabled: true } widget) EnlargeToInclude(widget, ref minCorner, ref maxCorner);
            }
        // The corners are still in their first order when nothing was included.
        bool hasNoItemWidgets = minCorner.X > maxCorner.X;
        bool isEmptyList = BelongsToList && areAllHidden;
        if (hasNoItemWidgets && !isEmptyList)
            foreach (var widget in root.FindAll<Widget>())
                if (widget.Enabled && (BelongsToList || widget.IsActive))
                    EnlargeToInclude(widget, ref minCorner, ref maxCorner);
        bool hasNoWidgets = minCorner.X > maxCorner.X;
        if (!hasNoWidgets) return Area.FromEdges(minCorner.X, minCorner.Y, maxCorner.X, maxCorner.Y);
        var rootPosition = root.ScenePosition;
        return new(rootPosition.X, rootPosition.Y, Width: 0, Height: 0);

        static void EnlargeToInclude(Widget widget, ref Vector2 minCorner, ref Vector2 maxCorner)
        {
            var corners = widget.Corners;
            foreach (var corner in (ReadOnlySpan<Vector3>)[corners.LowerLeft,
                corners.UpperLeft, corners.UpperRight, corners.LowerRight])
            {
                minCorner = Vector2.Min(minCorner, new(corner.X, corner.Y));
                maxCorner = Vector2.Max(maxCorner, new(corner.X, corner.Y));
            }
        }
    }

    /// <summary>How far the camera looks past the items.</summary>
    public Vector3 CalculateConstrainOffset()
    {
        if (mCam == null || rootForBounds == null || (OwnList == null && rootForBounds.Children.Count == 0))
            return default;
        var window = mCam.Viewport;
        bool isOffScreen = window.Right <= 0 || window.X >= 1 || window.Top <= 0 || window.Y >= 1;
        if (BelongsToList && isOffScreen) return default;
        Vector3 lowerLeft = mCam.ViewportToScene(default), upperRight = mCam.ViewportToScene(new(1, 1, 0));
        return new(GetOverhang(Bounds.X, Bounds.Right, lowerLeft.X, upperRight.X),
            GetOverhang(Bounds.Y, Bounds.Top, lowerLeft.Y, upperRight.Y), 0);

        static float GetOverhang(float itemsStart, float itemsEnd, float viewStart, float viewEnd)
        {
            // A view that is shorter than the items may look at any part of them.
            float hiddenLength = Math.Max(0, itemsEnd - itemsStart - (viewEnd - viewStart));
            (viewStart, viewEnd) = (viewStart - hiddenLength, viewEnd + hiddenLength);
            float lengthBeforeView = Math.Max(0, viewStart - itemsStart);
            float lengthBehindView = Math.Max(0, itemsEnd - viewEnd);
            return lengthBeforeView - lengthBehindView;
        }
    }

    /// <summary>
    /// Brings the camera back over the items, at once or by a spring. Returns whether the camera had left them.
    /// </summary>
    public bool ConstrainToBounds(bool isImmediate)
    {
        if (rootForBounds == null) return false;
        var offset = CalculateConstrainOffset();
        if (offset.LengthSquared() <= 0 && !AlwaysSpringsBack) return false;
        var position = Object.ScenePosition;
        var target = position - offset;
        if (isImmediate)
        {
            Object.ScenePosition = target;
            return true;
        }
        bool isVerticalList = BelongsToList && scale.X == 0;
        if (isVerticalList) target.X = position.X;
        else if (AlwaysSpringsBack && !BelongsToList) target.Y = 0;
        var spring = Spring.PullTo(Object, target, SpringStrength,
            BelongsToList ? m_onSpringUpdate ??= () => OnSpring?.Invoke() : null);
        spring.IsTargetInScene = spring.UsesRealTime = true;
        return true;
    }

    public void Press(DragForwarder? dragcamera)
    {
        // A finger that came down before the camera was locked must still be able to let go.
        if (!CanMove && (dragcamera != null || !mPressed)) return;
        PressingDragCamera = dragcamera;
        if (dragcamera != null) mDragStarted = false;
        if (rootForBounds == null) return;
        mPressed = dragcamera != null;
        if (mPressed)
        {
            if (!FastScrollView) SetBounds();
            StopCamera();
            return;
        }
        if (dragEffect == DragEffect.MomentumAndSpring) ConstrainToBounds(isImmediate: false);
        OnEndPress?.Invoke();
    }

    public void Drag(Vector2 delta)
    {
        if (!CanMove) return;
        // The first movement is left out, since it may be a jump.
        if (smoothDragStart && !mDragStarted)
        {
            mDragStarted = true;
            return;
        }
        TouchSystem.Instance.CurrentFinger.ClickRule = ClickRule.WhenStill;
        var offset = -delta * Canvas.Current.UnitsPerPixel(Object.Parent!) * scale;
        Object.Position += new Vector3(offset, 0);
        mMomentum += offset * (DragMomentum * momentumAmount);
        bool maySpringBack = dragEffect == DragEffect.MomentumAndSpring;
        if (!maySpringBack && ConstrainToBounds(isImmediate: true)) LoseMomentum();
        OnCameraDrag?.Invoke();
    }

    public void Scroll(float delta)
    {
        if (!IsActive || !CanMove) return;
        bool wheelTurnsBack = (mScroll < 0) != (delta < 0);
        if (wheelTurnsBack) mScroll = 0;
        float scrollPerNotch = 1;
        if (Object.Get<UIScrollViewCameraBase>() is { } list)
            scrollPerNotch = list.RowDistance / WheelDistance / Math.Max(scale.X, scale.Y);
        mScroll += delta * scrollWheelFactor * scrollPerNotch;
    }

    protected override void Tick(float step)
    {
        float realStep = Time.RealStep;
        if (realStep < 0) return;
        if (mPressed)
        {
            StopSpring();
            mScroll = 0;
            Damping.Glide(ref mMomentum, MomentumDamping, realStep);
            return;
        }
        if (isAnimePlay())
        {
            StopCamera();
            return;
        }
        float oldScroll = mScroll;
        mScroll = Damping.Toward(mScroll, target: 0, WheelDamping, realStep);
        float scrolledNow = oldScroll - mScroll;
        mMomentum += scale * (scrolledNow * WheelMomentum);
        if (mMomentum.Length() > MinMomentum)
        {
            Object.Position += new Vector3(Damping.Glide(ref mMomentum, MomentumDamping, realStep), 0);
            OnCameraDrag?.Invoke();
            if (!FastScrollView) SetBounds();
            if (!ConstrainToBounds(dragEffect == DragEffect.None)) StopSpring();
            return;
        }
        if (mScroll != 0)
        {
            // The movement that the wheel began has ended, which counts like a finger that lets go.
            mScroll = 0;
            OnEndPress?.Invoke();
        }
        if (AlwaysSpringsBack && MathF.Abs(Object.ScenePosition.Y) >= MinOffsetToSpringBack)
            ConstrainToBounds(isImmediate: false);
        Damping.Glide(ref mMomentum, MomentumDamping, realStep);
    }

    Vector2 ParentPosition => Object.Parent is { ScenePosition: var position } ? new(position.X, position.Y) : default;

    /// <summary>Whether the list's parent has moved since the last call.</summary>
    public bool isAnimePlay()
    {
        var position = ParentPosition;
        var movement = Vector2.Abs(position - m_parentLastPos);
        if (movement.X < StillTolerance && movement.Y < StillTolerance)
        {
            if (!m_isPlayAnime) return false;
            m_isPlayAnime = false;
            SetBounds();
            OnCameraStop?.Invoke();
            return false;
        }
        m_isPlayAnime = true;
        m_parentLastPos = position;
        return true;
    }
}
