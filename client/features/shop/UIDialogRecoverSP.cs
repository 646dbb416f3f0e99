namespace Quorel.Features.Shop;

/// <summary>
/// Food that refills the stamina for shows on one tab, pearls on the other. A row says how many are used at once.
/// </summary>
public sealed class UIDialogRecoverSP : UIDialogRecoverBase
{
    const int MaxPebbmanNum = 5, MaxPebbmanBoxNum = 1;
    const int FoodTab = 0, PearlTab = 1;

    /// <summary>Single buns, and boxes of buns. The items that expire come first.</summary>
    static readonly (int Id, bool IsBox)[] s_food =
    [
        ((int)Sys.ItemID.Limit_Pebbman, IsBox: false), ((int)Sys.ItemID.Limit_PebbmanBox, IsBox: true),
        ((int)Sys.ItemID.Pebbman, IsBox: false), ((int)Sys.ItemID.PebbmaxBox, IsBox: true),
    ];

    CommonTab m_tabGroup = null!;
    int m_useSp;

    protected override Sys.ItemEffectType m_type => Sys.ItemEffectType.SP;
    protected override List<RefillOption> Options =>
        m_tabGroup.CurrentSelectButton == m_tabGroup.Button[PearlTab] ? PearlOptions() : FoodOptions();

    /// <summary>The SP that can still be added; with a full gauge, as many as fill an empty one.</summary>
    static int AddableSp(int sp) => sp < AppUser.SpMax ? AppUser.SpMax - sp : AppUser.SpMax;

    public override void Additional(Action? finishDel, Tag tagName)
    {
        base.Additional(finishDel, tagName);
        m_tabGroup = ui!.FindFirst<CommonTab>()!;
        m_tabGroup.SetDelegate(FoodTab, _ => RefreshOptions());
        m_tabGroup.SetDelegate(PearlTab, _ => RefreshOptions());
    }

    /// <param name="useSp">The SP that a planned show needs, if the player has fewer; 0 when no show is
    /// planned.</param>
    public void In(int useSp)
    {
        m_useSp = ui!.FindFirst<RecoverGauge>()!.NeededAmount = useSp;
        In();
    }

    public override void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        bool hasFood = SysUser.GetSpItemList() is { Count: > 0 };
        m_tabGroup.SelectOneButton(hasFood ? FoodTab : PearlTab);
        base.In(finishDel, updateDel);
    }

    static List<RefillOption> FoodOptions()
    {
        var ownItems = SysUser.GetSpItemList() ?? [];
        int addableSp = AddableSp(AppUser.Sp);
        return [.. s_food.SelectMany(food =>
            Enumerable.Range(1, GetMaxCount(food.Id, food.IsBox)).Select(count => new RefillOption(food.Id, count)))];

        int GetMaxCount(int id, bool isBox)
        {
            int ownCount = ownItems.Find(item => item.item_id == id)?.num ?? 0;
            int mostAtOnce = isBox ? MaxPebbmanBoxNum : MaxPebbmanNum;
            return Math.Min(mostAtOnce, Math.Min(ownCount, addableSp));
        }
    }

    /// <summary>
    /// Offers all useful numbers of pearls. The smallest one is just enough for the planned show, or brings a single
    /// point of SP when no more are needed.
    /// </summary>
    List<RefillOption> PearlOptions()
    {
        int neededSp = Math.Max(m_useSp, AppUser.Sp + 1);
        int fewestPearls = neededSp - AppUser.Sp;
        int optionCount = AddableSp(neededSp - 1);
        return [.. Enumerable.Range(fewestPearls, optionCount)
            .Select(static count => new RefillOption(Item: null, count))];
    }
}
