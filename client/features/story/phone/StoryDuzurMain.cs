namespace Quorel.Features.Story.Phone;

/// <summary>
/// The photo feed on the screen, which the story calls the Porthole: one photo in the middle, and fainter ones beside
/// it.
/// </summary>
public sealed class StoryDuzurMain : Component
{
    const float PhotoDistance = 418, SideOpacity = 0.55f, SideScale = 0.7f;

    [Authored, Plays("ZoreVorn_In", "ZoreVorn_On", "ZoreVorn_Out", "ZoreVorn_Off")] Animator m_animator = null!;
    [Authored, Plays("ZorePos_L", "ZorePos_C", "ZorePos_R")] Animator m_animatorLinkItem = null!;
    [Authored] StoryPhoneScroll m_scrollView = null!;

    readonly List<StoryDuzurItem> m_photos = [];
    bool m_isOpen;

    /// <summary>The key of the post that was centred last.</summary>
    public string DuzurNameCenterOn { get; private set; } = "";

    /// <summary>The side of the screen on which the feed stands; null while it is closed.</summary>
    public string? DuzurPosition { get; private set; }
    public SceneObject LinkItem => m_scrollView.Object;

    public new bool IsActive() => m_isOpen;

    /// <summary>
    /// Marks the feed as open or closed. Its objects stay active, so that they keep their place behind the text window.
    /// </summary>
    public void SetActive(bool isOpen)
    {
        m_isOpen = isOpen;
        if (isOpen) return;
        DuzurPosition = null;
        m_animator.Restart("ZoreVorn_Off");
    }

    /// <param name="anime">"Off" to open the feed without its animation.</param>
    public void DuzurMainOn(string? position, string anime, Action? finishDel)
    {
        bool isAlreadyOpen = IsActive() && position == DuzurPosition;
        SetActive(true);
        // The feed stands there already, so there is no animation whose end could be reported.
        if (isAlreadyOpen) finishDel?.Invoke();
        else Play(anime == "Off" ? "ZoreVorn_On" : "ZoreVorn_In", position, finishDel);
    }

    public void DuzurMainOff(string anime, Action? finishDel) =>
        m_animator.Restart(anime == "Off" ? "ZoreVorn_Off" : "ZoreVorn_Out", () =>
        {
            SetActive(false);
            finishDel?.Invoke();
        });

    void Play(string state, string? position, Action? finishDel)
    {
        DuzurPosition = position ?? "Center";
        m_animatorLinkItem.Restart(position switch { "Left" => "ZorePos_L", "Right" => "ZorePos_R", _ => "ZorePos_C" });
        m_animator.Restart(state, finishDel);
    }

    public void Stop()
    {
        DuzurPosition = null;
        foreach (var animator in (Animator[])[m_animator, m_animatorLinkItem]) AnimatorHelper.Get(animator).Stop();
    }

    public void Reposition()
    {
        for (int i = 0; i < m_photos.Count; i++) m_photos[i].Object.Position = new(i * PhotoDistance, 0, 0);
        // Scrolling moves the photos to the left, until the last one stands in the middle.
        float lastPhotoX = m_photos.Count == 0 ? 0 : m_photos[^1].Object.Position.X;
        m_scrollView.Bounds = (default, new(-lastPhotoX, 0, 0));
    }

    public StoryDuzurItem CreateItem(StoryDuzurManager.DuzurItemInfo info)
    {
        var item = AppUIManager.CreateInstance<StoryDuzurItem>("Prefab/UI/StoryMain/StoryMain_Duzur_Item",
            LinkItem, AppSceneStoryMain.TagName);
        item.Object.Name = info.Key;
        item.Init(info);
        m_photos.Add(item);
        return item;
    }

    public void DeleteItem(StoryDuzurItem item)
    {
        m_photos.Remove(item);
        item.Object.Discard();
    }

    public void CenterOn(StoryDuzurItem item, bool isImmediate, Action? finishDel, float springStrength)
    {
        DuzurNameCenterOn = item.Object.Name;
        m_scrollView.MoveTo(new(-item.Object.Position.X, 0, 0), springStrength, isImmediate, finishDel);
    }

    public bool Scroll(Vector2 distance) => IsActive() && m_scrollView.Scroll(distance with { Y = 0 });

    /// <summary>Brings the nearest photo to the middle, when the finger has left the screen.</summary>
    public void CenterNearest()
    {
        if (IsActive() && m_photos.MinBy(item => MathF.Abs(item.Object.Position.X + LinkItem.Position.X))
            is { } nearest)
            GlideTo(nearest);
    }

    /// <summary>Brings another photo to the middle, counted from the one that is there now.</summary>
    /// <returns>False when there is no other photo.</returns>
    public bool TurnPhotos(int count)
    {
        if (!IsActive() || m_photos.Count < 2) return false;
        int centredIndex = m_photos.FindIndex(photo => photo.Object.Name == DuzurNameCenterOn);
        GlideTo(m_photos[Math.Clamp(centredIndex + count, 0, m_photos.Count - 1)]);
        return true;
    }

    void GlideTo(StoryDuzurItem item)
    {
        DuzurNameCenterOn = item.Object.Name;
        m_scrollView.GlideTo(new(-item.Object.Position.X, 0, 0));
    }

    protected override void Tick(float step)
    {
        foreach (var item in m_photos)
        {
            float distanceFromMiddle = MathF.Abs(item.Object.Position.X + LinkItem.Position.X);
            float distanceInPhotos = MathF.Min(distanceFromMiddle / PhotoDistance, 1);
            float scale = 1 - distanceInPhotos * (1 - SideScale);
            float opacity = 1 - distanceInPhotos * (1 - SideOpacity);
            item.Object.Scale = new(scale, scale, 1);
            item.Fade(opacity, distance: distanceInPhotos);
        }
    }
}
