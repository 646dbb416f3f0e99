using TabType = Quorel.Features.Departures.ActingUtil.TabType;

namespace Quorel.Features.Departures;

/// <summary>One tab's plays in a wheel, of which the middle one is large and can be chosen.</summary>
public sealed class ActingActSelectWindow : Component
{
    /// <summary>
    /// The distance from the middle to the first neighbour, and from each neighbour to the next, in units of the
    /// interface.
    /// </summary>
    const float FirstSpacing = 266, NextSpacing = 198;

    /// <summary>The distance from the middle, in places, beyond which plays are hidden.</summary>
    const float MaxVisibleDistance = 2.6f;

    /// <summary>How much of its size a poster gains with each place from the back of the wheel.</summary>
    const float BackGrowth = 3;

    [Authored] CarouselFrame m_wheel = null!;

    /// <summary>The text that stands in place of the plays when the tab has none.</summary>
    [Authored] Label m_blankText = null!;

    List<ActingActItem> m_posters = [], m_shownItems = [];
    Action<int?> onScaling = null!;
    Action<int> onClickItem = null!;

    public void OnAwake(Action<int?> onMiddlePosterChanged, Action<int> onClickItem)
    {
        onScaling = onMiddlePosterChanged; // the poster in the middle is scaled up
        this.onClickItem = onClickItem;
        m_wheel.Ring.PlacePage = PlacePoster;
        m_wheel.Ring.Turned += page => onMiddlePosterChanged(m_shownItems[page].ProgramID);
        Object.Active = m_blankText.Object.Active = false;
    }

    void PlacePoster(SceneObject poster, float placesFromMiddle)
    {
        float distance = MathF.Abs(placesFromMiddle);
        // At the back of the wheel posters change sides; they shrink to nothing there, so that this isn't seen.
        bool arePostersAtBack = m_shownItems.Count > 2;
        float placesFromBack = m_shownItems.Count / 2f - distance;
        float backScale = arePostersAtBack ? Math.Clamp(placesFromBack * BackGrowth, 0, 1) : 1;
        poster.Active = distance < MaxVisibleDistance && backScale > 0;
        if (!poster.Active) return;
        float offset = MathF.Min(distance, 1) * FirstSpacing + MathF.Max(distance - 1, 0) * NextSpacing;
        poster.Position = new(MathF.Sign(placesFromMiddle) * offset, 0, 0);
        poster.Get<ActingActItem>()!.ShowAtDistance(distance, backScale);
    }

    public void CreateItem(TabType tab)
    {
        if (m_posters.Count > 0) return;
        m_posters = [.. ActingUtil.GetProgramIds(tab).Select(Create)];
        if (tab == TabType.Main && ActingUtil.GetArrowType() == CommonSortButtonSet.ArrowType.Up) m_posters.Reverse();
        m_blankText.Text = (tab switch
        {
            TabType.Week => Ac_BlankText01,
            TabType.Event => Ac_BlankText02,
            _ => Ac_BlankText03,
        }).Text();
        // The wheel begins with a play that is open today.
        ShowItems(m_posters, tab switch
        {
            TabType.Week => m_posters.Find(static item => !item.IsClosed),
            TabType.Main => null,
            _ => m_posters.Find(static item => ActingUtil.GetPopType(item.ProgramID) != ActingUtil.PopType.Hide),
        });
    }

    ActingActItem Create(int programId)
    {
        string path = ActingUtil.TypeOf(programId) == Sys.ProgramType.EventVote
            ? AppSceneActing.VoteActPath
            : AppSceneActing.ActPath;
        var item = AppUIManager.CreateInstance<ActingActItem>(path, m_wheel.Ring.Object, AppSceneActing.TagName);
        item.Init(programId, OnPressItem);
        m_wheel.Ring.LetTouchesTurn(item.Card);
        return item;
    }

    void ShowItems(List<ActingActItem> shownItems, ActingActItem? middleItem = null)
    {
        foreach (var item in m_posters) item.Object.Active = false;
        m_shownItems = shownItems;
        int middleIndex = middleItem == null ? 0 : Math.Max(0, shownItems.IndexOf(middleItem));
        m_wheel.Fill([.. shownItems.Select(static item => item.Object)], FirstSpacing, middleIndex);
        m_blankText.Object.Active = shownItems.Count == 0;
        ReportMiddlePlay();
    }

    /// <summary>Reports the play in the middle again, since another tab may have reported its own meanwhile.</summary>
    public void ReportMiddlePlay() =>
        onScaling(m_shownItems.Count == 0 ? null : m_shownItems[m_wheel.Ring.Page].ProgramID);

    /// <summary>Chooses the play if it is in the middle; otherwise turns the wheel to it.</summary>
    void OnPressItem(ActingActItem poster)
    {
        int turns = m_shownItems.IndexOf(poster) - m_wheel.Ring.Page;
        if (turns != 0) m_wheel.Ring.Turn(turns);
        else if (poster.IsClosed && ActingUtil.ContinueObject?.Program != poster.ProgramID)
            ActingDialogManager.InClosedLesson();
        else
        {
            poster.HideNew();
            onClickItem(poster.ProgramID);
        }
    }

    /// <summary>Brings a play to the middle.</summary>
    public void TurnToPlay(int program_id) =>
        ShowItems(m_shownItems, m_shownItems.Find(item => item.ProgramID == program_id));

    public void Reverse()
    {
        m_posters.Reverse();
        ShowItems([.. m_shownItems.AsEnumerable().Reverse()]);
    }

    /// <summary>Shows the plays that the player's filter lets pass, with the first one in the middle.</summary>
    public void OnFilter(List<Enum> filters)
    {
        var fittingIds = ActingUtil.Get_program_ids(filters);
        ShowItems(m_posters.FindAll(item => fittingIds.Contains(item.ProgramID)));
    }

    public void ShowNewestPlay() => ShowItems(m_shownItems, m_shownItems.MaxBy(static item => item.ProgramID));

    public void DisableScrollView() => m_wheel.Ring.IsLocked = true;
}
