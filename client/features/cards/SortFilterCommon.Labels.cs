namespace Quorel.Features.Cards;

// What buttons say that sort a list or narrow it.
public partial class SortFilterCommon
{
    /// <summary>Empty where no list offers it.</summary>
    public static string NameOf(SortType type) => type switch
    {
        SortType.CharaId => SysString.GetCommon(FixedStringAppStringCmn.ID.Character),
        SortType.Rarity => SysString.GetCommon(FixedStringAppStringCmn.ID.Rarity),
        SortType.CardIntimacy => SysString.GetCommon(FixedStringAppStringCmn.ID.Closeness),
        SortType.CardLevel => SysString.GetCommon(FixedStringAppStringCmn.ID.Level),
        SortType.GetDate => SysString.GetCommon(FixedStringAppStringCmn.ID.Join),
        SortType.BloomCount => SysString.GetCommon(FixedStringAppStringCmn.ID.Blooming),
        SortType.SpecialTrainingLevel => SysString.GetCommon(FixedStringAppStringCmn.ID.TrainingCount),
        SortType.Comedy => SysString.GetCommon(FixedStringAppStringCmn.ID.Co),
        SortType.Action => SysString.GetCommon(FixedStringAppStringCmn.ID.Ac),
        SortType.Serious => SysString.GetCommon(FixedStringAppStringCmn.ID.Sr),
        SortType.Total => SysString.GetCommon(FixedStringAppStringCmn.ID.TotalActing),
        SortType.StarSkillLevel => SysString.GetCommon(FixedStringAppStringCmn.ID.Skill),
        _ => null,
    } ?? "";

    /// <summary>Empty where no list offers it.</summary>
    public static string NameOf(FilterType type) => type switch
    {
        FilterType.None => SysString.All,
        FilterType.Comedy => SysString.GetCommon(FixedStringAppStringCmn.ID.Category_Co),
        FilterType.Action => SysString.GetCommon(FixedStringAppStringCmn.ID.Category_Ac),
        FilterType.Serious => SysString.GetCommon(FixedStringAppStringCmn.ID.Category_Sr),
        FilterType.Spring => SysString.ClassSpring,
        FilterType.Summer => SysString.ClassSummer,
        FilterType.Autumn => SysString.ClassAutumn,
        FilterType.Winter => SysString.ClassWinter,
        FilterType.TeamTypeOthers => SysString.GetCommon(FixedStringAppStringCmn.ID.Other),
        _ => null,
    } ?? "";

    /// <summary>For lists that narrow to one kind.</summary>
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

    /// <summary>What the list is sorted by, and whether it shows everything.</summary>
    public static string SortFilterLabel(SortType sortType, FilterDataBase filter) =>
        $"{NameOf(sortType)}/{(IsNarrowed(filter) ? SysString.Mix : SysString.All)}";

    static bool IsNarrowed(FilterDataBase filter) =>
        filter.filterTypeBoost != FilterTypeBoost.All || filter.filterTypePartList.Count != Sys.GetActList().Count
        || !filter.filterTypeAttrList.Contains(FilterTypeAttr.All) || !filter.filterTypeRarityList.Contains(FilterTypeRarity.All)
        || filter.filterTypeIntimacy != FilterTypeIntimacy.All
        || filter.filterTypeCharaList.Count != SysMaster.GetCharactorIdList_ExceptMaterial()!.Count;
}
