namespace Quorel.Features.Shop;

/// <summary>
/// Food that refills the stamina for shows on one tab, pearls on the other. A row says how many are used at once.
/// </summary>
public sealed class UIDialogRecoverSP : UIDialogRecoverBase
{
    const int MaxPebbmanNum = 5, MaxPebbmanBoxNum = 1;

    /// <summary>Buns, and boxes of them; those that expire come first.</summary>
    static readonly (int Id, bool IsBox)[] s_food = [(36, false), (37, true), (6, false), (7, true)];

    CommonTab m_tabGroup = null!;
    int m_useSp;

    protected override Sys.ItemEffectType m_type => Sys.ItemEffectType.SP;
    protected override List<RefillOption> Options =>
        m_tabGroup.CurrentSelectButton == m_tabGroup.Button[1] ? PearlOptions() : FoodOptions();

    /// <summary>The SP that can still be added; with a full gauge, as many as fill an empty one.</summary>
    static int AddableSp(int sp) => sp < AppUser.SpMax ? AppUser.SpMax - sp : AppUser.SpMax;

    public override void Additional(Action? finishDel, Tag tagName)
    {
        base.Additional(finishDel, tagName);
        m_tabGroup = ui!.FindFirst<CommonTab>()!;
        for (int i = 0; i < 2; i++) m_tabGroup.SetDelegate(i, _ => RefreshOptions());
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
        m_tabGroup.SelectOneButton(SysUser.GetSpItemList() is { Count: > 0 } ? 0 : 1);
        base.In(finishDel, updateDel);
    }

    static List<RefillOption> FoodOptions()
    {
        var own = SysUser.GetSpItemList() ?? [];
        return [.. s_food.SelectMany(food => Enumerable.Range(1,
            Math.Min(food.IsBox ? MaxPebbmanBoxNum : MaxPebbmanNum,
                Math.Min(own.Find(item => item.item_id == food.Id)?.num ?? 0, AddableSp(AppUser.Sp))))
            .Select(count => new RefillOption(food.Id, count)))];
    }

    /// <summary>
    /// The numbers of pearls on offer. The first is enough for the planned show, also after a point of SP has come
    /// back.
    /// </summary>
    List<RefillOption> PearlOptions()
    {
        int neededSp = Math.Max(m_useSp, AppUser.Sp + 1);
        return [.. Enumerable.Range(neededSp - AppUser.Sp, AddableSp(neededSp - 1))
            .Select(static count => new RefillOption(null, count))];
    }
}
