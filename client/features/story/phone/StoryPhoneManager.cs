namespace Quorel.Features.Story;

/// <summary>A message or a post of an episode. The same row makes it only once.</summary>
public sealed record StoryPost(string Key, StoryScenarioData Row, string Name, string Icon, string Picture, string Text, Colour Colour)
{
    /// <summary>How many have read it, in words; empty for a message that nobody has read.</summary>
    public string Read { get; set; } = "";

    /// <summary>The player has waved at it.</summary>
    public bool Waved { get; set; }
}

/// <summary>What the messenger and the photo feed have in common: posts come one after the other, and each waits for a tap.</summary>
public abstract class StoryPhoneManager<TView> : Component where TView : StoryPhoneMain
{
    enum Status { None, Comes, Waits, Next }

    /// <summary>Auto gives a post this long for each letter, beside the pause that everything gets.</summary>
    const float LetterTime = 0.035f;

    readonly OrderedDictionary<string, StoryPost> m_posts = [];
    Status m_status;
    bool m_touched;
    float m_waited, m_readTime;

    /// <summary>After a step back the next post is there at once.</summary>
    public bool BackFlag { get; set; }
    public IReadOnlyDictionary<string, StoryPost> Posts => m_posts;
    public TView View { get; set; } = null!;
    protected static StoryEngine Engine => StoryEngine.Current;

    public void Open(StoryScenarioData row) => View.Open(row.mArg1, row.mArg4 == "Off");
    public bool IsMoving => View.IsMoving;

    public void Close(StoryScenarioData row)
    {
        m_posts.Clear();
        View.Close(row.mArg4 == "Off");
    }

    public void Add(StoryScenarioData row, string pictureKind, string picture)
    {
        Engine.storyMain.ClearWindowText();
        string key = $"{Engine.scenarioPlayer.scenarioLabel}_{Engine.scenarioPlayer.scenarioLine:00000}";
        var writer = Engine.dataLoader.charaDatas.GetValueOrDefault(row.mArg1);
        var shown = Engine.dataLoader.textureDatas.GetValueOrDefault(picture);
        if (!m_posts.TryGetValue(key, out var post))
            m_posts[key] = post = new(key, row, writer == null ? StoryTextManager.PlayerName : StoryTextManager.WithPlayer(writer.mNameText), writer?.mFileName ?? "",
                shown?.mType == pictureKind ? shown.mFileName : "", StoryTextManager.WithPlayer(row.mText), Colour.Parse(writer?.mNameBoxColor ?? StorySetting.kPlayerColor));
        View.Show(post, BackFlag);
        if (BackFlag) Engine.historyManager.SetHistorySkipFlag(false);
        Await(Status.Comes);
    }

    /// <summary>Leads to a post, by the key that its row gave it.</summary>
    public void Seek(string key, bool atOnce)
    {
        if (m_posts.Values.FirstOrDefault(post => KeyOf(post) == key) is { } found) View.Seek(found, atOnce);
        Engine.historyManager.SetHistorySkipFlag(false);
        Await(key == "" ? Status.None : Status.Waits);
    }

    protected abstract string KeyOf(StoryPost post);

    /// <summary>The script goes on as soon as it is there, without a tap.</summary>
    protected virtual bool GoesOn(StoryPost post) => false;

    /// <param name="readers">A number, or nothing for a plain mark.</param>
    public void MarkRead(string key, string readers, float seconds)
    {
        string text = readers == "" ? SysString.GetStoryMain(FixedStringAppStringStoryMain.ID.Stm_AlreadyRead) ?? ""
            : string.Format(SysString.GetStoryMain(FixedStringAppStringStoryMain.ID.Stm_AlreadyRead2) ?? "{0}", readers);
        foreach (var post in m_posts.Values) if (key == "" || KeyOf(post) == key) post.Read = text;
        View.Refresh();
        m_readTime = seconds;
    }

    public sbyte Wait() => m_status switch { Status.None => StorySetting.kNoWait, Status.Next => StorySetting.kHistory, _ => StorySetting.kWait };
    public bool IsMarking => m_readTime > 0;

    public void StoryInputTouch()
    {
        if (!Engine.storyUIManager.isFullScreen) m_touched = true;
    }

    /// <summary>A step back: only these are there.</summary>
    /// <param name="position">Null when it was closed.</param>
    public void Restore(StoryPost[] posts, string? position)
    {
        (m_status, m_readTime) = (Status.None, 0);
        m_posts.Clear();
        foreach (var post in posts) m_posts[post.Key] = post with { };
        if (position == null) View.Close(true);
        else
        {
            View.Open(position, true);
            View.Reset(m_posts.Values);
        }
    }

    protected override void Tick(float step)
    {
        m_readTime -= step;
        switch (m_status)
        {
            case Status.Comes when !View.IsMoving:
                m_status = !Engine.scenarioPlayer.isAuto && m_posts.Count > 0 && GoesOn(m_posts.GetAt(m_posts.Count - 1).Value) ? Status.Next : Status.Waits;
                break;
            case Status.Waits:
                m_waited += step;
                int letters = m_posts.Count == 0 ? 0 : m_posts.GetAt(m_posts.Count - 1).Value.Text.Length;
                if (m_touched || Engine.scenarioPlayer.isAuto && m_waited > StorySetting.kAutoWaitTime + letters * LetterTime) m_status = Status.Next;
                break;
            case Status.Next:
                m_status = Status.None;
                break;
        }
    }

    void Await(Status status) => (m_status, m_touched, m_waited) = (status, false, 0);
}

/// <summary>The Bottle, in which people write to each other.</summary>
public sealed class StoryZoreManager : StoryPhoneManager<StoryZoreMain>
{
    protected override string KeyOf(StoryPost post) => post.Row.mArg7;
}

/// <summary>The Porthole, through which they show each other photos.</summary>
public sealed class StoryDuzurManager : StoryPhoneManager<StoryDuzurMain>
{
    protected override string KeyOf(StoryPost post) => post.Row.mArg6;
    protected override bool GoesOn(StoryPost post) => post.Row.mArg5 == "Off";
}
