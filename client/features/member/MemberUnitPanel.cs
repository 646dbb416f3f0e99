namespace Quorel.Features.Member;

/// <summary>All units of one kind, of which one is in front.</summary>
public abstract class MemberUnitPanel : Component
{
    const float PageWidth = 1080;

    [Authored] CarouselFrame m_units = null!;
    readonly List<MemberUnitItem> m_unitItems = [];
    Action<MemberUnitPanel> m_onUnitChanged = static _ => { };

    public abstract Sys.UnitType UnitType { get; }
    protected abstract Sys.DeckVariety UnitCount { get; }
    protected virtual string ItemPath => SysPath.Prefab.UI.Member.Path_Member_Unit_Item;

    /// <summary>The number of the unit in front, from 1.</summary>
    public int FrontUnitNumber => m_units.Ring.Page + 1;

    /// <summary>Whether the lesson of the unit in front is under way. Such a unit can't be changed.</summary>
    public bool IsInLesson => IsUnderWay(FrontUnitNumber);
    protected MemberUnitItem FrontUnit => m_unitItems[FrontUnitNumber - 1];
    protected static MemberDialogManager Dialogs => MemberDialogManager.Instance!;
    protected string FrontUnitName => Label.EscapeColourCodes(MemberManager.Instance!.UnitName(FrontUnitNumber));
    public long?[] Cards => SysUser.GetUnitArray(UnitType, FrontUnitNumber) ?? [];

    bool IsUnderWay(int unitNumber) =>
        UnitType == Sys.UnitType.Lesson && unitNumber == MemberManager.Instance!.continueDeckNo;

    /// <summary>Shows the panel with its first unit.</summary>
    /// <param name="onUnitChanged">Called when another unit is in front, or when the unit in front has another
    /// card.</param>
    public void Init(Action<MemberUnitPanel> onUnitChanged)
    {
        Object.Active = true;
        m_onUnitChanged = static _ => { };
        if (m_unitItems.Count == 0)
        {
            for (int i = 0; i < (int)UnitCount; i++)
            {
                var unitItem = AppUIManager.CreateInstance<MemberUnitItem>(ItemPath,
                    m_units.Ring.Object, MemberManager.TagName);
                unitItem.Listen(m_units.Ring);
                m_unitItems.Add(unitItem);
            }
            m_units.Ring.Turned += _ => Refresh();
        }
        m_units.Fill([.. m_unitItems.Select(static item => item.Object)], PageWidth);
        for (int i = 0; i < m_unitItems.Count; i++) InitItem(m_unitItems[i], i + 1);
        m_onUnitChanged = onUnitChanged;
        Refresh();
    }

    protected virtual void InitItem(MemberUnitItem item, int unitNumber) =>
        item.UnitInitData(UnitType, unitNumber, labelUpdate: Refresh, nowLessonFlag: IsUnderWay(unitNumber));

    /// <summary>Shows what the panel says about the unit in front.</summary>
    protected virtual void Refresh() => m_onUnitChanged(this);

    public void Relase() => Object.Active = false;
}
