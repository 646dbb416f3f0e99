namespace Quorel.Features.Story;

/// <summary>A screen within the stage, on which posts line up.</summary>
public abstract class StoryPhoneMain : Component
{
    protected const string Folder = "Prefab/UI/StoryMain/StoryMain_";
    const float Speed = 9, Near = 2;

    [Authored, Plays("In", "Out", "On", "Off")] protected Animator m_phone = null!;
    [Authored] protected SceneObject m_list = null!;

    protected readonly List<StoryPhoneItem> m_items = [];
    protected Vector3 m_target;
    float m_left;

    public string? Position { get; private set; }

    /// <summary>How far its posts have moved up.</summary>
    public float ListHeight => m_list.Place.Y;

    /// <summary>It comes or goes, or its posts are on their way.</summary>
    public bool IsMoving => m_left > 0 || Vector3.Distance(m_list.Place, m_target) > Near;

    public void Open(string position, bool atOnce)
    {
        bool open = Position != null;
        Position = position;
        Place(position);
        if (!open) Play(atOnce ? "On" : "In");
    }

    public void Close(bool atOnce)
    {
        if (Position == null) return;
        Position = null;
        Play(atOnce ? "Off" : "Out");
        if (atOnce) Clear();
    }

    public void Reset(IEnumerable<StoryPost> posts)
    {
        Clear();
        foreach (var post in posts) Show(post, true);
    }

    public void Show(StoryPost post, bool atOnce)
    {
        if (Position == null) Open("", true);
        if (m_items.Find(item => item.Post.Key == post.Key) is not { } shown)
        {
            shown = AppUIManager.CreateInstance(TemplateOf(post), m_list, AppSceneStoryMain.TagName).First<StoryPhoneItem>()!;
            shown.Object.Name = post.Key;
            m_items.Add(shown);
            shown.Init(post);
            if (!atOnce) shown.Come();
        }
        Arrange();
        Seek(post, atOnce);
    }

    public void Refresh()
    {
        foreach (var item in m_items) item.Refresh();
    }

    public void Seek(StoryPost post, bool atOnce)
    {
        if (m_items.Find(item => item.Post.Key == post.Key) is not { } found) return;
        m_target = TargetOf(found);
        if (atOnce) m_list.Place = m_target;
    }

    /// <summary>Fingers and the wheel leaf through what is there. The next post takes the list back to itself.</summary>
    /// <param name="way">In window pixels.</param>
    /// <returns>False when there is nothing to leaf through.</returns>
    public bool Leaf(Vector2 way)
    {
        if (Position == null || m_items.Count == 0) return false;
        var (first, last) = (Start, TargetOf(m_items[^1]));
        if (first == last) return false;
        way *= Object.Above<UiRoot>()?.UnitsPerPixel ?? 1;
        m_list.Place = m_target = Vector3.Clamp(m_list.Place + new Vector3(way, 0), Vector3.Min(first, last), Vector3.Max(first, last));
        return true;
    }

    /// <summary>The finger has left.</summary>
    public virtual void Settle() { }

    protected virtual void Place(string position) { }
    protected abstract string TemplateOf(StoryPost post);
    protected abstract void Arrange();
    protected abstract Vector3 TargetOf(StoryPhoneItem item);

    protected override void Tick(float step)
    {
        if (m_left > 0 && (m_left -= step) <= 0 && Position == null) Clear();
        m_list.Place = Vector3.Lerp(m_list.Place, m_target, Math.Min(step * Speed, 1));
    }

    void Play(string state)
    {
        m_phone.Play(state, 0);
        m_left = m_phone.Length;
    }

    void Clear()
    {
        foreach (var item in m_items) item.Object.Discard();
        m_items.Clear();
        m_list.Place = m_target = Start;
    }

    protected virtual Vector3 Start => default;
}

/// <summary>The messenger: the newest message stands at the bottom, and above the text window while somebody speaks.</summary>
public sealed class StoryZoreMain : StoryPhoneMain
{
    // From the middle of the phone.
    public const float Top = 204, Bottom = -276;
    const float Gap = 12, WindowTop = -136, ScreenEdge = -306;

    [Authored] SceneObject m_place = null!;

    protected override Vector3 Start => new(0, Top, 0);

    /// <summary>At the right it hangs lower, below the menu.</summary>
    protected override void Place(string position) => m_place.Place = position switch { "Left" => new(-262, 0, 0), "Right" => new(246, -96, 0), _ => new(-130, 0, 0) };

    protected override string TemplateOf(StoryPost post) =>
        Folder + "Zore_Widget_Item_" + (post.Picture == "" ? "Msg" : "Img") + (post.Row.mArg2 == "" ? "R" : "L");

    protected override void Arrange()
    {
        float y = 0;
        foreach (var item in m_items)
        {
            item.Object.Place = new(0, -y, 0);
            y += item.Height + Gap;
        }
    }

    protected override Vector3 TargetOf(StoryPhoneItem item)
    {
        float bottom = MathF.Max(Bottom, (StoryEngine.Current.storyUIManager.isWindow ? WindowTop : ScreenEdge) - m_place.Place.Y);
        return new(0, MathF.Max(Top, bottom + item.Height - item.Object.Place.Y), 0);
    }
}

/// <summary>The photo feed: one photo in the middle, the others fainter beside it.</summary>
public sealed class StoryDuzurMain : StoryPhoneMain
{
    const float Apart = 418, Faint = 0.55f, Smaller = 0.7f;

    protected override string TemplateOf(StoryPost post) => Folder + "Duzur_Item";

    protected override void Arrange()
    {
        for (int i = 0; i < m_items.Count; i++) m_items[i].Object.Place = new(i * Apart, 0, 0);
    }

    protected override Vector3 TargetOf(StoryPhoneItem item) => new(-item.Object.Place.X, 0, 0);

    /// <summary>The nearest photo comes to the middle.</summary>
    public override void Settle()
    {
        if (m_items.MinBy(item => MathF.Abs(item.Object.Place.X + m_list.Place.X)) is { } nearest) m_target = TargetOf(nearest);
    }

    protected override void Tick(float step)
    {
        base.Tick(step);
        foreach (var item in m_items)
        {
            float away = MathF.Min(MathF.Abs(item.Object.Place.X + m_list.Place.X) / Apart, 1);
            item.Object.Size = new(new Vector2(1 - away * (1 - Smaller)), 1);
            ((StoryDuzurItem)item).Fade(1 - away * (1 - Faint), away);
        }
    }
}
