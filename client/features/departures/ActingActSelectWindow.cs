using TabType = Quorel.Features.Departures.ActingUtil.TabType;

namespace Quorel.Features.Departures;

/// <summary>One tab's plays in a wheel, of which the middle one is large and can be chosen.</summary>
public sealed class ActingActSelectWindow : Component
{
    /// <summary>
    /// The distance from the middle to the first neighbour, and from each neighbour to the next, in units of the
    /// interface.
    /// </summary>
    const float First = 266, Further = 198;

    /// <summary>The distance from the middle, in places, beyond which plays are hidden.</summary>
    const float Sight = 2.6f;

    [Authored] CarouselFrame m_wheel = null!;

    /// <summary>Tells why the tab has no plays.</summary>
    [Authored] Label m_blankText = null!;

    List<ActingActItem> m_items = [], m_shown = [];
    Action<int?> onScaling = null!;
    Action<int> onClickItem = null!;

    public void OnAwake(Action<int?> onScaling, Action<int> onClickItem)
    {
        (this.onScaling, this.onClickItem) = (onScaling, onClickItem);
        m_wheel.Ring.Stand = Stand;
        m_wheel.Ring.Turned += page => onScaling(m_shown[page].ProgramID);
        Object.Active = m_blankText.Object.Active = false;
    }

    void Stand(SceneObject item, float way)
    {
        float far = MathF.Abs(way);
        // At the back of the wheel posters change sides; they shrink to nothing there, so that this isn't seen.
        float behind = m_shown.Count > 2 ? Math.Clamp((m_shown.Count / 2f - far) * 3, 0, 1) : 1;
        item.Active = far < Sight && behind > 0;
        if (!item.Active) return;
        item.Place = new(MathF.Sign(way) * (MathF.Min(far, 1) * First + MathF.Max(far - 1, 0) * Further), 0, 0);
        item.Get<ActingActItem>()!.Stand(far, behind);
    }

    public void CreateItem(TabType tab)
    {
        if (m_items.Count > 0) return;
        m_items = [.. ActingUtil.GetProgramIds(tab).Select(Create)];
        if (tab == TabType.Main && ActingUtil.GetArrowType() == CommonSortButtonSet.ArrowType.Up) m_items.Reverse();
        m_blankText.Text = (tab switch
        {
            TabType.Week => Ac_BlankText01,
            TabType.Event => Ac_BlankText02,
            _ => Ac_BlankText03,
        }).Text();
        // The wheel begins with a play that is open today.
        Fill(m_items, tab switch
        {
            TabType.Week => m_items.Find(static item => !item.IsClosed),
            TabType.Main => null,
            _ => m_items.Find(static item => ActingUtil.GetPopType(item.ProgramID) != ActingUtil.PopType.Hide),
        });
    }

    ActingActItem Create(int program)
    {
        string path = ActingUtil.TypeOf(program) == Sys.ProgramType.EventVote
            ? AppSceneActing.VoteActPath
            : AppSceneActing.ActPath;
        var item = AppUIManager.CreateInstance<ActingActItem>(path, m_wheel.Ring.Object, AppSceneActing.TagName);
        item.Init(program, Press);
        m_wheel.Ring.Listen(item.Card);
        return item;
    }

    void Fill(List<ActingActItem> shown, ActingActItem? middle = null)
    {
        foreach (var item in m_items) item.Object.Active = false;
        m_shown = shown;
        m_wheel.Fill([.. shown.Select(static item => item.Object)], First,
            Math.Max(0, middle == null ? 0 : shown.IndexOf(middle)));
        m_blankText.Object.Active = shown.Count == 0;
        TellMiddle();
    }

    /// <summary>Reports the play in the middle again, since another tab may have reported its own meanwhile.</summary>
    public void TellMiddle() => onScaling(m_shown.Count == 0 ? null : m_shown[m_wheel.Ring.Page].ProgramID);

    /// <summary>Chooses the play if it is in the middle; otherwise turns the wheel to it.</summary>
    void Press(ActingActItem item)
    {
        int way = m_shown.IndexOf(item) - m_wheel.Ring.Page;
        if (way != 0) m_wheel.Ring.Turn(way);
        else if (item.IsClosed && ActingUtil.ContinueObject?.Program != item.ProgramID)
            ActingDialogManager.InClosedLesson();
        else
        {
            item.HideNew();
            onClickItem(item.ProgramID);
        }
    }

    /// <summary>Brings a play to the middle.</summary>
    public void Show(int program_id) => Fill(m_shown, m_shown.Find(item => item.ProgramID == program_id));

    public void Reverse()
    {
        m_items.Reverse();
        Fill([.. m_shown.AsEnumerable().Reverse()]);
    }

    /// <summary>Shows the plays that fit, from the first.</summary>
    public void OnFilter(List<Enum> filters)
    {
        var fitting = ActingUtil.Get_program_ids(filters);
        Fill(m_items.FindAll(item => fitting.Contains(item.ProgramID)));
    }

    public void ShowNewest() => Fill(m_shown, m_shown.MaxBy(static item => item.ProgramID));

    public void DisableScrollView() => m_wheel.Ring.IsStill = true;
}
