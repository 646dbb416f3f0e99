using Quorel.Text;

namespace Quorel.Features.Cards;

/// <summary>How lists of cards are sorted and narrowed.</summary>
public static partial class SortFilterCommon
{
    public enum SortType
    {
        None, CharaId, CardId, Rarity, CardIntimacy, CardLevel, GetDate, BloomCount, SpecialTrainingLevel, Comedy, Action, Serious, Total,
        TeamType, AttrType, BloomGroup, StarSkillLevel, BoostBounsPoint,
    }

    public enum FilterType
    {
        None, Comedy, Action, Serious, NonComedy, NonAction, NonSerious, Spring, Summer, Autumn, Winter, TeamTypeOthers, NonSpring, NonSummer,
        NonAutumn, NonWinter, NonTeamTypeOthers, N, R, SR, SSR, NonN, NonR, NonSR, NonSSR, Main, NonMain, Sub, NonSub, Mob, NonMob, Others,
        NonOthers, ExpOthers, SkillOthers, SellOthers, IntimacyMax, NonIntimacyMax, BestSeason, NonBestSeason, NonBlooming, NonSpecialTraining,
        Lock, NonLock, NonGuest,
    }

    /// <summary>What a button says that sorts by it; empty where no list offers it.</summary>
    public static string NameOf(SortType type) => type switch
    {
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
        _ => null,
    } ?? "";

    /// <summary>What a button says that narrows to it; empty where no list offers it.</summary>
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
}
