using static Quorel.Features.Story.Phone.StoryZoreManager;

namespace Quorel.Features.Story.Phone;

/// <summary>
/// The messenger on the screen, which the story calls the Bottle. The newest message stands at its lower end, or above
/// the text window while that is shown.
/// </summary>
public sealed class StoryZoreMain : WindowFit
{
    const string ItemPath = "Prefab/UI/StoryMain/StoryMain_Zore_Vorn_Item_";
    const float ItemGap = 12;

    /// <summary>The distance between the messenger's edges and its messages.</summary>
    public const float HeadMargin = 74, FootMargin = 26, BorderWidth = 10;

    /// <summary>
    /// The height of people in upright windows, where the messenger hangs above them instead of in front of them.
    /// </summary>
    const float PeopleHeight = 880;

    /// <summary>The height of the menu in upright windows, below which the messenger hangs there.</summary>
    const float UprightMenuHeight = 150;

    /// <summary>
    /// How far below the screen's upper edge the offset of the messenger's upper edge begins. So the words of the menu
    /// stay above a messenger that stands below them.
    /// </summary>
    const float OffsetOriginBelowTop = 18;

    /// <summary>How far the text window reaches up from the lower edge, in wide and in upright windows.</summary>
    const float TextWindowHeight = 184, UprightTextWindowHeight = 351;

    /// <summary>How much larger the messenger is in upright windows.</summary>
    const float UprightScale = 1.3f;

    [Authored, Plays("ZoreVorn_In", "ZoreVorn_On", "ZoreVorn_Out", "ZoreVorn_Off")] Animator m_animator = null!;
    [Authored, Plays("ZorePos_L", "ZorePos_C", "ZorePos_R")]
    Animator m_animatorLinkItem = null!, m_animatorCtrlFilter = null!;
    [Authored] SceneObject m_linkItem = null!, m_filter = null!, m_recycleField = null!;

    /// <summary>The frame of the messenger, behind its messages.</summary>
    [Authored] Sprite m_base = null!;

    /// <summary>The line with the messenger's name, above the messages.</summary>
    [Authored] SceneObject m_head = null!;

    /// <summary>
    /// How far the messenger's upper edge lies above <see cref="OffsetOriginBelowTop"/>, and its lower edge above the
    /// screen's; negative below.
    /// </summary>
    [Authored] public int m_offsetFromTop, m_offsetFromBottom;
    [Authored] Panel m_scrollViewPanel = null!;
    [Authored] StoryPhoneScroll m_scrollView = null!;

    readonly List<StoryZoreItem> m_messages = [];
    StoryZoreItem? m_lastTarget;
    bool m_hasTextWindow, m_isAbovePeople;
    float m_windowHeight;

    /// <summary>The side on which the messenger stands: Left, Right or Center; null while it is closed.</summary>
    public string? ZorePosition { get; private set; }

    public bool isZoreOn { get; set; }

    /// <summary>Whether the messages stay where a scroll has put them, until the next message.</summary>
    public bool StaysWhereScrolled { get => isZoreOn; set => isZoreOn = value; }

    /// <summary>Whether the messages glide to another place just now.</summary>
    public bool isSpring => m_scrollView.IsMoving;
    public float ScrollViewPositionY => m_scrollView.Object.Position.Y;

    /// <summary>
    /// The left and the right edge of the messenger in wide windows, from the middle of the screen; null where the
    /// messenger covers nobody.
    /// </summary>
    public (float Left, float Right)? SidesBesidePeople
    {
        get
        {
            if (IsWindowUpright || ZorePosition == null) return null;
            float middleX = m_animatorLinkItem.Object.Position.X;
            return (middleX - m_base.Width / 2, middleX + m_base.Width / 2);
        }
    }

    bool IsWindowUpright => m_windowHeight > MinUprightHeight;
    float MessengerScale => IsWindowUpright ? UprightScale : 1;

    /// <summary>
    /// The upper edge of the messenger. In upright windows the messenger hangs below the menu, since there is no room
    /// beside the menu.
    /// </summary>
    float MessengerTopY
    {
        get
        {
            float menuHeight = IsWindowUpright ? UprightMenuHeight : 0;
            return (m_windowHeight / 2 - OffsetOriginBelowTop + m_offsetFromTop - menuHeight) / MessengerScale;
        }
    }

    /// <summary>Where the visible messages begin.</summary>
    float PanelTopY => MessengerTopY - HeadMargin;

    /// <summary>Where the visible messages end: above the text window while that is shown.</summary>
    float PanelBottomY
    {
        get
        {
            float textWindowHeight = IsWindowUpright ? UprightTextWindowHeight : TextWindowHeight;
            bool endsAtTextWindow = !m_isAbovePeople && StoryEngine.Current.storyUIManager.isWindow;
            return endsAtTextWindow
                ? (textWindowHeight - m_windowHeight / 2) / MessengerScale
                : MessengerBottomY + FootMargin;
        }
    }

    float MessengerBottomY
    {
        get
        {
            float roomBelow = m_isAbovePeople ? PeopleHeight : m_offsetFromBottom;
            return (roomBelow - m_windowHeight / 2) / MessengerScale;
        }
    }

    /// <summary>Whether the messenger hangs above people, as in upright windows, instead of in front of them.</summary>
    bool HangsAbovePeople
    {
        get
        {
            if (!IsWindowUpright || ZorePosition == null || StoryEngine.Instance is not { } story)
                return false;
            foreach (var figure in story.story3DMain.storyChrMainList) if (figure.Object.ActiveInScene) return true;
            return false;
        }
    }

    public int GetAnchorTop() => m_offsetFromTop;
    public int GetAnchorBottom() => m_offsetFromBottom;

    public void SetAnchor(int top, int bottom)
    {
        m_offsetFromTop = top;
        m_offsetFromBottom = bottom;
        UpdateLayout();
    }

    protected override void Fit(float width, float height)
    {
        m_windowHeight = height;
        UpdateLayout();
    }

    /// <summary>Keeps the newest message visible when the text window comes or goes.</summary>
    protected override void Tick(float step)
    {
        if (ZorePosition == null) return;
        if (m_isAbovePeople != HangsAbovePeople) UpdateLayout();
        bool hasTextWindow = StoryEngine.Current.storyUIManager.isWindow;
        if (m_hasTextWindow == hasTextWindow) return;
        m_hasTextWindow = hasTextWindow;
        Reposition(isImmediate: false);
    }

    /// <summary>Fits the messenger and the visible part of its messages between the edges of the screen.</summary>
    void UpdateLayout()
    {
        m_isAbovePeople = HangsAbovePeople;
        m_linkItem.Scale = new(MessengerScale, MessengerScale, 1);
        // A messenger at the side grows around its middle, so it moves inwards to stay on the screen.
        float moveInwards = m_base.Width / 2 * (MessengerScale - 1);
        float messengerX = ZorePosition switch { "Left" => moveInwards, "Right" => -moveInwards, _ => 0 };
        m_linkItem.Position = new(messengerX, 0, 0);
        float top = MessengerTopY;
        float bottom = MessengerBottomY;
        m_base.Height = top - bottom;
        m_base.Object.Position = new(0, (top + bottom) / 2, 0);
        m_head.Position = new(0, top, 0);
        float visibleTop = PanelTopY + BorderWidth;
        float visibleBottom = bottom + BorderWidth;
        m_scrollViewPanel.ClipArea = new(-m_base.Width / 2 + BorderWidth, visibleBottom,
            m_base.Width - 2 * BorderWidth, visibleTop - visibleBottom);
        Reposition(isImmediate: true);
    }

    [ForPatches] public void SetActiveAnchor(bool isOpen) => SetOpen(isOpen);

    /// <summary>Shows the messenger, or hides it and forgets where it stood.</summary>
    public void SetOpen(bool isOpen)
    {
        m_linkItem.Active = m_filter.Active = isOpen;
        if (isOpen) UpdateLayout();
        else ZorePosition = null;
    }

    /// <summary>Opens the messenger, unless it stands there already.</summary>
    public void In(string? position, Action? finishDel)
    {
        if (position == ZorePosition) finishDel?.Invoke(); // is there already
        else Play("ZoreVorn_In", position, finishDel);
    }

    public void On(string? position, Action? finishDel)
    {
        if (ZorePosition != null && position == ZorePosition && finishDel == null) return;
        Play("ZoreVorn_On", position, finishDel);
    }

    void Play(string state, string? position, Action? finishDel)
    {
        ZorePosition = position ?? "Center";
        string positionState = position switch { "Left" => "ZorePos_L", "Right" => "ZorePos_R", _ => "ZorePos_C" };
        m_animatorLinkItem.Restart(positionState);
        m_animatorCtrlFilter.Restart(positionState);
        m_animator.Restart(state, finishDel);
        UpdateLayout();
    }

    public void Out(Action? finishDel) => Close("ZoreVorn_Out", finishDel);
    public void Off(Action? finishDel) => Close("ZoreVorn_Off", finishDel);

    void Close(string state, Action? finishDel) => m_animator.Restart(state, () =>
    {
        SetOpen(false);
        finishDel?.Invoke();
    });

    public void Stop()
    {
        ZorePosition = null;
        foreach (var animator in (Animator[])[m_animator, m_animatorLinkItem, m_animatorCtrlFilter])
            AnimatorHelper.Get(animator).Stop();
    }

    /// <summary>Puts the messages below each other, and scrolls to the newest one.</summary>
    public void Reposition(bool isImmediate)
    {
        if (StaysWhereScrolled) return;
        float y = 0;
        foreach (var message in m_messages)
        {
            message.Object.Position = new(0, -y, 0);
            y += message.GetHeight() + ItemGap;
        }
        var firstPosition = new Vector3(0, PanelTopY, 0);
        var lastPosition = firstPosition;
        if (m_messages.Count > 0) lastPosition.Y = MathF.Max(firstPosition.Y, BottomScrollY(m_messages[^1]));
        m_scrollView.Bounds = (firstPosition, lastPosition);
        m_scrollView.MoveTo(lastPosition, StorySetting.kSpringStrength, isImmediate);
    }

    /// <summary>How far the messages must be scrolled for this one to stand at the lower edge.</summary>
    float BottomScrollY(StoryZoreItem item) => PanelBottomY + item.GetHeight() - item.Object.Position.Y;

    /// <summary>
    /// Scrolls to a message. When called again for the same message, the messages jump there instead of gliding.
    /// </summary>
    /// <param name="comesToTop">Whether the message comes to the upper edge; otherwise it comes to the lower one.
    /// </param>
    public void SpringStart(float springStrength, StoryZoreItem item,
        bool comesToTop, bool isImmediate, bool isRestoring)
    {
        bool isCalledAgain = !isRestoring && m_lastTarget == item;
        m_lastTarget = item;
        float scrollY = comesToTop ? PanelTopY - item.Object.Position.Y : BottomScrollY(item);
        m_scrollView.MoveTo(new(0, scrollY, 0), springStrength, isImmediate || isCalledAgain);
    }

    public void StopZoreOn() =>
        m_scrollView.MoveTo(m_scrollView.Object.Position, StorySetting.kSpringStrength, isImmediate: true);

    public bool Scroll(Vector2 distance) => ZorePosition != null && m_scrollView.Scroll(distance with { X = 0 });

    /// <summary>Takes a balloon that isn't used any more, or creates one.</summary>
    public StoryZoreItem GetItem(ZoreItemInfo info)
    {
        var pool = PoolOf(info.ZoreType);
        if (pool.Children is [var itemObject, ..]) itemObject.PutUnder(m_scrollView.Object, NewPlace.OfParent);
        else
        {
            string template = info.ZoreType switch
            {
                ZoreType.MySelfMsg => "MsgR",
                ZoreType.MySelfImg => "ImgR",
                ZoreType.PartnerImg => "ImgL",
                _ => "MsgL",
            };
            itemObject = AppUIManager.CreateInstance(ItemPath + template,
                m_scrollView.Object, AppSceneStoryMain.TagName);
        }
        var message = itemObject.FindFirst<StoryZoreItem>()!;
        message.Init(info);
        m_messages.Add(message);
        return message;
    }

    public void PutItem(StoryZoreItem item)
    {
        item.IsDisplay = false;
        m_messages.Remove(item);
        item.Object.PutUnder(PoolOf(item.ZoreType), NewPlace.OfParent);
    }

    /// <summary>The parent of the balloons of one kind that aren't used any more.</summary>
    SceneObject PoolOf(ZoreType type)
    {
        string poolName = type.ToString();
        return m_recycleField.FindChild(poolName) ?? new SceneObject(poolName, m_recycleField);
    }
}
