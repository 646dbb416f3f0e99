using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Layout;

/// <summary>A track with a thumb that shows, and moves, a part of something longer.</summary>
public sealed class ScrollBar : Component
{
    /// <summary>The least length of a thumb, so that a finger finds it.</summary>
    const float MinThumbLength = 40;

    float m_value, m_visibleShare = 1;

    /// <summary>How far from the thumb's start the finger holds it, as a share of the track.</summary>
    float m_gripOffset;

    /// <summary>The length of the track when the thumb was last placed.</summary>
    float m_length;

    [Authored] public Widget? Track { get; set; }
    [Authored] public Widget? Thumb { get; set; }
    [Authored] public bool Vertical { get; set; } = true;

    /// <summary>Whether the thumb keeps a size of its own, as that of a volume slider does.</summary>
    [Authored]
    public bool IsThumbSizeFixed { get; set; }

    /// <summary>A sprite that is filled up to the value.</summary>
    [Authored]
    public Sprite? Fill { get; set; }

    /// <summary>Called when the value has changed, by the player's finger or by code.</summary>
    public event Action? Changed;

    /// <summary>Whether a finger is on the thumb or the track.</summary>
    public bool IsPress { get; private set; }

    /// <summary>The place of the thumb, from 0 at the start (top or left) to 1 at the end.</summary>
    public float Value
    {
        get => m_value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == m_value) return;
            m_value = value;
            UpdateThumb();
            Changed?.Invoke();
        }
    }

    const float MinVisibleShare = 0.05f;

    /// <summary>How much of the whole is seen, and so how long the thumb is.</summary>
    public float VisibleShare
    {
        get => m_visibleShare;
        set
        {
            value = Math.Clamp(value, MinVisibleShare, 1);
            if (value == m_visibleShare) return;
            m_visibleShare = value;
            UpdateThumb();
        }
    }

    protected override void Made()
    {
        if (Track != null) ListenToFinger(Track, isTrack: true);
        if (Thumb != null) ListenToFinger(Thumb, isTrack: false);
        if (IsThumbSizeFixed && Track != null && Thumb != null)
            m_visibleShare = Vertical ? Thumb.Height / Track.Height : Thumb.Width / Track.Width;
        UpdateThumb();
    }

    /// <summary>The track may follow another object in its size, and then the thumb must, too.</summary>
    protected override void AfterTick(float step)
    {
        if (Track != null && Length != m_length) UpdateThumb();
    }

    float Length => Vertical ? Track!.Height : Track!.Width;

    /// <summary>The part of the track that the thumb takes.</summary>
    float ThumbShare
    {
        get
        {
            if (IsThumbSizeFixed) return m_visibleShare;
            float minShare = MinThumbLength / Math.Max(1, Length);
            return Math.Min(1, Math.Max(m_visibleShare, minShare));
        }
    }

    void ListenToFinger(Widget widget, bool isTrack)
    {
        var events = TouchEvents.Of(widget);
        events.Press += (_, isDown) =>
        {
            IsPress = isDown;
            if (!isDown) return;
            // A finger on the track pulls the thumb's middle to itself; one on the thumb keeps its place there.
            float thumbStart = m_value * (1 - ThumbShare);
            m_gripOffset = isTrack ? ThumbShare / 2 : FingerShare() - thumbStart;
            if (isTrack) FollowFinger();
        };
        events.Drag += (_, _) => FollowFinger();
    }

    void FollowFinger()
    {
        if (ThumbShare is < 1 and var thumbShare) Value = (FingerShare() - m_gripOffset) / (1 - thumbShare);
    }

    /// <summary>Returns where on the track the finger is, from 0 at its start to 1.</summary>
    float FingerShare()
    {
        var finger = TouchSystem.Instance.CurrentFinger;
        if (Track == null || finger.Camera == null) return 0;
        var fingerPoint = Track.Object.FromScenePoint(finger.Camera.ScreenToScene(new(finger.Position, 0)));
        var area = Track.Area;
        return Vertical ? (area.Top - fingerPoint.Y) / area.Height : (fingerPoint.X - area.X) / area.Width;
    }

    void UpdateThumb()
    {
        if (Track == null || Thumb == null) return;
        var area = Track.Area;
        m_length = Length;
        float thumbLength = m_length * ThumbShare, thumbStart = m_value * (m_length - thumbLength);
        if (Fill != null) Fill.Filled = m_value;
        if (Vertical) Thumb.Height = thumbLength;
        else Thumb.Width = thumbLength;
        FitTouchArea(Track);
        FitTouchArea(Thumb);
        var thumbArea = Thumb.Area;
        var corner = Vertical
            ? new Vector2(area.Centre.X - thumbArea.Width / 2, area.Top - thumbStart - thumbArea.Height)
            : new(area.X + thumbStart, area.Centre.Y - thumbArea.Height / 2);
        var position = Thumb.Object.Parent!.FromScenePoint(Track.Object.ToScenePoint(new(corner, 0)));
        float thumbX = position.X - thumbArea.X * Thumb.Object.Scale.X;
        float thumbY = position.Y - thumbArea.Y * Thumb.Object.Scale.Y;
        Thumb.Object.Position = new(thumbX, thumbY, Thumb.Object.Position.Z);
    }

    /// <summary>Makes the touch area of the track or the thumb exactly as long as that part is drawn.</summary>
    void FitTouchArea(Widget part)
    {
        if (IsThumbSizeFixed || part.Object.Get<TouchArea>() is not { FitsWidget: false } touch) return;
        var (middle, extent) = (part.Area.Centre, touch.Extent);
        touch.Centre = Vertical ? touch.Centre with { Y = middle.Y } : touch.Centre with { X = middle.X };
        touch.Extent = Vertical ? extent with { Y = part.Height } : extent with { X = part.Width };
    }
}
