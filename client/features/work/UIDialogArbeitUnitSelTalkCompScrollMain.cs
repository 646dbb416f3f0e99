namespace Quorel.Features.Work;

/// <summary>
/// The list of an actor's partners and talks. The chosen actor and the order are kept until the program ends.
/// </summary>
public sealed class UIDialogArbeitUnitSelTalkCompScrollMain : Component
{
    const string FilterKey = "arbeitUnitSelTalkComp_filter", SortKey = "arbeitUnitSelTalkComp_sort";

    [Authored] CommonButton m_btnSort = null!, m_btnFilter = null!;
    [Authored] Label m_compAll = null!, m_compChara = null!;
    [Authored] CommonCamScrollView m_list = null!;

    ArbeitUnitSelTalkCompItemManager? m_manager;
    int m_areaId, m_previousFirstCharaId = ArbeitUnitSelDialogTalkComp.NonChangeCharaId;

    public static int CharaId
    {
        get => AppGlobalManager.GetInt(FilterKey, 1);
        private set => AppGlobalManager.SetInt(FilterKey, value);
    }
    static bool IsAscending
    {
        get => AppGlobalManager.GetInt(SortKey, 1) > 0;
        set => AppGlobalManager.SetInt(SortKey, value ? 1 : 0);
    }

    /// <param name="charaId">The first actor of the pair, shown if this is another one than the last time.</param>
    /// <param name="showFilter">Lets the player choose another actor.</param>
    public void Change(int areaId, int charaId, Action<int, Action<int>> showFilter)
    {
        m_areaId = areaId;
        bool isOtherActor = charaId > 0 && charaId != m_previousFirstCharaId;
        if (isOtherActor) CharaId = m_previousFirstCharaId = charaId;
        m_btnFilter.SetDelegate(_ => showFilter(CharaId, chosenId =>
        {
            CharaId = chosenId;
            ShowTalks();
        }));
        m_btnSort.SetDelegate(_ =>
        {
            IsAscending = !IsAscending;
            ShowTalks();
        });
        ShowTalks();
    }

    void ShowTalks()
    {
        m_manager ??= new(m_list);
        m_manager.Change(m_areaId, CharaId, IsAscending);
        m_btnSort.SetSprite(IsAscending ? "SortBtn_Up" : "SortBtn_Dw");
        m_btnFilter.SetLabel(SysString.GetCharaFullName(CharaId));
        (m_compChara.Text, m_compAll.Text) = (m_manager.CompCharaNum, m_manager.CompAllNum);
    }
}
