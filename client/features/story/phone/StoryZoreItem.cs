using static Quorel.Features.Story.Phone.StoryZoreManager;

namespace Quorel.Features.Story.Phone;

/// <summary>
/// A message in the messenger: a balloon as large as its words, or a stamp. The position of its object is the middle of
/// the upper edge.
/// </summary>
public sealed class StoryZoreItem : Component
{
    public const float LineHeight = 28, Margin = 22, EdgeX = 248, IconWidth = 96, NameHeight = 24, StampSize = 148;

    /// <summary>
    /// The least width of a balloon. Its corners take 88, and a much narrower strip between them would look smeared.
    /// </summary>
    const float MinWidth = 108;

    /// <summary>
    /// The distance from a balloon to the time of day beside it, and from the balloon's lower edge up to that time.
    /// </summary>
    const float TimeMargin = 14;

    /// <summary>How far above the time the mark stands that a message was read.</summary>
    const float ReadMarkHeight = 20;

    /// <summary>How far above the middle of its balloon a text stands, to look centred.</summary>
    const float TextLift = 1;

    [Authored, Plays("ZoreMsg_In", "ZoreMsg_On", "ZoreMsg_Off")] Animator m_animator = null!;
    [Authored] Label? m_nameLabel, m_label, m_readLabel;
    [Authored] Sprite? m_base;
    [Authored] Picture? m_stamp, m_icon;
    [Authored] Label m_time = null!;

    /// <summary>Whether the message has appeared.</summary>
    public bool IsDisplay { get; set; }
    public ZoreItemInfo StoryZoreItemInfo { get; private set; } = null!;
    public ZoreType ZoreType => StoryZoreItemInfo.ZoreType;

    bool IsFromPlayer => ZoreType is ZoreType.MySelfMsg or ZoreType.MySelfImg;
    float BalloonHeight
    {
        get
        {
            bool isStamp = m_base == null; // a stamp has no balloon
            int lineCount = StoryZoreItemInfo.Label.Split('\n').Length;
            return isStamp ? StampSize : lineCount * LineHeight + Margin;
        }
    }
    public float GetHeight() => (IsFromPlayer ? 0 : NameHeight) + BalloonHeight;

    public void Init(ZoreItemInfo info)
    {
        StoryZoreItemInfo = info;
        if (m_nameLabel != null) m_nameLabel.Text = info.NameLabel;
        if (m_label != null) m_label.Text = info.Label;
        setTexture(m_stamp, info.StampPath);
        setTexture(m_icon, info.IconPath);
        FitBalloon();
        SetTime(info.Time);
        SetRead(info.Read, info.ReadNum);
        if (!IsFromPlayer) SetBaseColor(info.BaseColor);
    }

    static void setTexture(Picture? widget, string path)
    {
        if (widget != null) widget.Texture = path == "" ? null : StoryEngine.Current.GetTexture(path);
    }

    void FitBalloon()
    {
        if (m_base == null || m_label == null) return;
        float top = IsFromPlayer ? 0 : -NameHeight;
        float width = MathF.Max(m_label.Width + 2 * Margin, MinWidth);
        // The player's messages stand on the right, all others beside their writer's picture on the left.
        float centerX = IsFromPlayer ? EdgeX - width / 2 : IconWidth - EdgeX + width / 2;
        m_base.Width = width;
        m_base.Height = BalloonHeight;
        float centerY = top - BalloonHeight / 2;
        m_base.Object.Position = new(centerX, centerY, 0);
        m_label.Object.Position = new(centerX - m_label.Width / 2, centerY + TextLift, 0);
        float timeX = IsFromPlayer ? centerX - width / 2 - TimeMargin : centerX + width / 2 + TimeMargin;
        m_time.Object.Position = new(timeX, top - BalloonHeight + TimeMargin, 0);
        if (m_readLabel != null)
            m_readLabel.Object.Position = m_time.Object.Position + new Vector3(0, ReadMarkHeight, 0);
    }

    void SetTime(string text)
    {
        m_time.Text = text;
        m_time.Object.Active = text != "";
    }

    /// <param name="readerCount">How many have read the message; empty for a mark without a number.</param>
    public void SetRead(bool isRead, string readerCount)
    {
        if (m_readLabel == null) return;
        StoryZoreItemInfo.Read = isRead;
        StoryZoreItemInfo.ReadNum = readerCount;
        m_readLabel.Object.Active = isRead;
        m_readLabel.Text = readerCount == "" ? Stm_AlreadyRead.Text() : Stm_AlreadyRead2.Text(readerCount);
    }

    void SetBaseColor(string colour)
    {
        if (m_base == null || m_label == null || colour == "") return;
        var tint = m_base.Tint = Colour.Parse(colour);
        m_label.Tint = StoryNamePlate.TextColourOn(tint);
    }

    public void In(Action? finishDel = null) => Play("ZoreMsg_In", finishDel);
    public void On(Action? finishDel = null) => Play("ZoreMsg_On", finishDel);

    void Play(string state, Action? finishDel) => m_animator.Restart(state, () =>
    {
        IsDisplay = true;
        finishDel?.Invoke();
    });
}
