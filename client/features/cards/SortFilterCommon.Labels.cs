namespace Quorel.Features.Cards;

// The texts of the buttons that sort and filter lists.
public partial class SortFilterCommon
{
    /// <summary>Returns the name of a sort key, or an empty text for a key that no list offers.</summary>
    public static string NameOf(SortType type) => type switch
    {
        SortType.CharaId => Common.Character.Text(),
        SortType.Rarity => Common.Rarity.Text(),
        SortType.CardIntimacy => Common.Closeness.Text(),
        SortType.CardLevel => Common.Level.Text(),
        SortType.GetDate => Common.Join.Text(),
        SortType.BloomCount => Common.Blooming.Text(),
        SortType.SpecialTrainingLevel => Common.TrainingCount.Text(),
        SortType.Comedy => Common.Category_Co.Text(),
        SortType.Action => Common.Category_Ac.Text(),
        SortType.Serious => Common.Category_Sr.Text(),
        SortType.Total => Common.TotalActing.Text(),
        SortType.StarSkillLevel => Common.Skill.Text(),
        _ => null,
    } ?? "";

    /// <summary>Returns the name of a filter, or an empty text when no list offers the filter.</summary>
    public static string NameOf(FilterType type) => type switch
    {
        FilterType.None => SysString.All,
        FilterType.Comedy => Common.Category_Co.Text(),
        FilterType.Action => Common.Category_Ac.Text(),
        FilterType.Serious => Common.Category_Sr.Text(),
        FilterType.Spring => SysString.ClassSpring,
        FilterType.Summer => SysString.ClassSummer,
        FilterType.Autumn => SysString.ClassAutumn,
        FilterType.Winter => SysString.ClassWinter,
        FilterType.TeamTypeOthers => Common.Other.Text(),
        _ => null,
    } ?? "";

    /// <summary>Returns the text of a list's sort button: the sort key, and the kind of cards that is shown.</summary>
    public static string SortFilterLabel(SortType sortType, FilterType filterType)
    {
        if (sortType == SortType.None && filterType == FilterType.None) return SysString.All ?? "";
        string key = sortType switch
        {
            SortType.None => SysString.All ?? "",
            SortType.CharaId or SortType.StarSkillLevel => "",
            _ => NameOf(sortType),
        };
        return $"{key}/{NameOf(filterType)}";
    }

    /// <summary>Returns the text of a list's sort button: the sort key, and whether the list shows all cards.</summary>
    public static string SortFilterLabel(SortType sortType, FilterDataBase filter) =>
        $"{NameOf(sortType)}/{(IsNarrowed(filter) ? SysString.Mix : SysString.All)}";

    static bool IsNarrowed(FilterDataBase filter) =>
        filter.filterTypeBoost != FilterTypeBoost.All || filter.filterTypePartList.Count != Sys.GetActList().Count
            || !filter.filterTypeAttrList.Contains(FilterTypeAttr.All)
            || !filter.filterTypeRarityList.Contains(FilterTypeRarity.All)
            || filter.filterTypeIntimacy != FilterTypeIntimacy.All
            || filter.filterTypeCharaList.Count != SysMaster.GetCharactorIdList_ExceptMaterial()!.Count;
}
