/*
 * Decides which cards a list shows. A filter object holds the choices, and FilterSetting tests
 * each card against its parts one after another; the first part that fails leaves the card out.
 * The fixed part, CommonFilterData, is a list of kinds that isFilterHit answers one by one and
 * that AND or OR joins. A new filter gets its starting values from the virtual Init, which the
 * base constructor calls. The tests only read the values that CardParam holds or looks up.
 */
using CharaType = Quorel.Core.Sys.CharaType;
using TeamType = Quorel.Core.Sys.TeamType;

namespace Quorel.Features.Cards;

public partial class SortFilterCommon
{
    /// <summary>
    /// The kinds for the fixed part of a filter. Each needs its own case in isFilterHit, since a
    /// kind without one lets no card pass.
    /// </summary>
    public enum FilterType
    {
        None, Comedy, Action, Serious, NonComedy, NonAction, NonSerious, Spring, Summer, Autumn, Winter,
        TeamTypeOthers, NonSpring, NonSummer, NonAutumn, NonWinter, NonTeamTypeOthers, N, R, SR, SSR, NonN, NonR,
        NonSR, NonSSR, Main, NonMain, Sub, NonSub, Mob, NonMob, Others, NonOthers, ExpOthers, SkillOthers, SellOthers,
        /// <summary>
        /// The kinds about intimacy and season ask the same as filterTypeIntimacy and
        /// filterTypeBoost, but from the fixed part of the filter.
        /// </summary>
        IntimacyMax, NonIntimacyMax, BestSeason, NonBestSeason, NonBlooming, NonSpecialTraining, Lock, NonLock,
        /// <summary>
        /// Asks the player's album, through getType, at the time of filtering. The other kinds use
        /// values that were read when the CardParam was made.
        /// </summary>
        NonGuest,
    }

    /// <summary>A filter's choices about events: all cards, only favoured ones, or only the others.</summary>
    public enum FilterTypeBoost { All, Boost, NonBoost }

    // Genres and rarities have the same numbers in a filter as in the cards' data.
    public enum FilterTypeAttr { All, Co, Ac, Sr }
    /// <summary>
    /// A card's rarity is cast straight to this type, so the order must stay: N is 1, R 2, SR 3 and
    /// SSR 4. All takes 0.
    /// </summary>
    public enum FilterTypeRarity { All, N, R, SR, SSR }
    public enum FilterTypeIntimacy { All, Max, Unachieved }
    /// <summary>
    /// AND comes first and is therefore what a new CommonFilterData uses.
    /// </summary>
    public enum CommonFilterCalc { AND, OR }

    /// <summary>
    /// A filter for a list of cards. A card must pass every part of the filter, and match one of the choices within the
    /// part.
    /// </summary>
    public abstract class FilterDataBase
    {
        /// <summary>
        /// The part of the filter that the player can't change, for lists that never show certain cards.
        /// </summary>
        public sealed class CommonFilterData
        {
            /// <summary>
            /// None lets every card pass. The list must not be left empty for that purpose, because
            /// without any kind no card passes, with AND as with OR.
            /// </summary>
            public List<FilterType> filterTypeList = [FilterType.None];
            public CommonFilterCalc filterCalc;
        }

        public FilterTypeBoost filterTypeBoost;
        /// <summary>
        /// The acts whose cards pass. There is no value for all acts, so every wanted act has to be
        /// listed, and an empty list lets no card pass. The same goes for filterTypeCharaList.
        /// </summary>
        public List<int> filterTypePartList = [];
        public List<FilterTypeAttr> filterTypeAttrList = [];
        public List<FilterTypeRarity> filterTypeRarityList = [];
        public FilterTypeIntimacy filterTypeIntimacy;
        public List<int> filterTypeCharaList = [];
        public CommonFilterData commonFilterData = new();

        /// <summary>
        /// Calls the override of the derived class, after the field initializers and before an
        /// object initializer. That is why the kinds given to FilterData.Of last: they are set when
        /// Init is already done.
        /// </summary>
        protected FilterDataBase() => Init();

        /// <summary>Resets the filter, so that the list shows all cards.</summary>
        public virtual void Init()
        {
            (filterTypeBoost, filterTypeIntimacy) = (FilterTypeBoost.All, FilterTypeIntimacy.All);
            // Takes the list of acts as it is at this moment. A card whose act isn't in it is left
            // out, even by a filter that was just reset.
            filterTypePartList = Sys.GetActList();
            filterTypeAttrList = [FilterTypeAttr.All];
            filterTypeRarityList = [FilterTypeRarity.All];
            filterTypeCharaList = SysMaster.GetCharactorIdList(target_teamType: null, except_charaType: null)!;
            // Drops the fixed part too. Whoever calls Init on a filter made with FilterData.Of
            // must set its kinds again.
            commonFilterData = new();
        }
    }

    /// <summary>A filter for the player's cards. Unless told otherwise, it leaves out coaches.</summary>
    public sealed class FilterData : FilterDataBase
    {
        /// <summary>Returns a filter that only cards of all these kinds pass.</summary>
        public static FilterData Of(params List<FilterType> kinds) =>
            new() { commonFilterData = { filterTypeList = kinds } };

        /// <summary>
        /// The base method has to run first, since it fills the list of characters with its own
        /// choice, which is then replaced by the narrower one.
        /// </summary>
        public override void Init()
        {
            base.Init();
            filterTypeCharaList = SysMaster.GetCharactorIdList_ExceptMaterial()!;
        }
    }

    /// <summary>
    /// Keeps the Init of the base class, so unlike FilterData it doesn't narrow the list of
    /// characters.
    /// </summary>
    public sealed class AlbumFilterData : FilterDataBase;

    protected static List<CardParam> ApplyFilter(List<CardParam> cards, FilterDataBase filter) =>
        FilterSetting(cards, filter);

    /// <summary>Returns the cards that pass a filter, in their order.</summary>
    public static List<CardParam> FilterSetting(List<CardParam> cards, FilterDataBase filter) =>
        cards.FindAll(card => filterBoostSetting(card, filter.filterTypeBoost)
            && filterPartSetting(card, filter.filterTypePartList) && filterAttrSetting(card, filter.filterTypeAttrList)
            && filterRaritySetting(card, filter.filterTypeRarityList)
            && filterIntimacySetting(card, filter.filterTypeIntimacy)
            && filterCharaSetting(card, filter.filterTypeCharaList)
            && commonFilterSetting(card, filter.commonFilterData));

    /// <summary>
    /// Depends on the boostList with which the CardParam was made: the same card may count as
    /// favoured with one list and not with another.
    /// </summary>
    static bool filterBoostSetting(CardParam card, FilterTypeBoost type) => type switch
    {
        FilterTypeBoost.All => true,
        FilterTypeBoost.Boost => card.boostObj != null,
        FilterTypeBoost.NonBoost => card.boostObj == null,
        _ => false,
    };

    static bool filterPartSetting(CardParam card, List<int> acts) => acts.Contains(card.part);
    static bool filterAttrSetting(CardParam card, List<FilterTypeAttr> types) =>
        types.Contains(FilterTypeAttr.All) || types.Contains((FilterTypeAttr)card.attrType);
    /// <summary>
    /// With R and SR chosen, cards of rarity 2 and 3 pass. All wins over whatever else is in the
    /// list, and an empty list lets no card pass.
    /// </summary>
    static bool filterRaritySetting(CardParam card, List<FilterTypeRarity> types) =>
        types.Contains(FilterTypeRarity.All) || types.Contains((FilterTypeRarity)card.rarity);

    /// <summary>
    /// The intimacy is that of the card's bloom group, or 0 if the player has no entry for it. Such
    /// a card counts as unachieved, unless its maximum is 0 as well.
    /// </summary>
    static bool filterIntimacySetting(CardParam card, FilterTypeIntimacy type) => type switch
    {
        FilterTypeIntimacy.All => true,
        FilterTypeIntimacy.Max => card.intimacy == card.maxIntimacy,
        FilterTypeIntimacy.Unachieved => card.intimacy != card.maxIntimacy,
        _ => false,
    };

    static bool filterCharaSetting(CardParam card, List<int> charas) => charas.Contains(card.charaId);

    /// <summary>
    /// An unknown way of joining lets every card pass, whereas an unknown choice about events or
    /// intimacy lets none pass.
    /// </summary>
    static bool commonFilterSetting(CardParam card, FilterDataBase.CommonFilterData data) => data.filterCalc switch
    {
        CommonFilterCalc.AND => filterSettingForAND(card, data.filterTypeList),
        CommonFilterCalc.OR => filterSettingForOR(card, data.filterTypeList),
        _ => true,
    };

    /// <summary>Returns whether a card is of all these kinds. Without any kind no card passes.</summary>
    static bool filterSettingForAND(CardParam card, List<FilterType> types) =>
        types.Count > 0 && types.TrueForAll(type => isFilterHit(card, type));
    /// <summary>
    /// One matching kind is enough, so None in the list lets every card pass. With AND, None
    /// changes nothing beside other kinds.
    /// </summary>
    static bool filterSettingForOR(CardParam card, List<FilterType> types) =>
        types.Exists(type => isFilterHit(card, type));

    /// <summary>
    /// Answers for a single kind. The Non kinds are exact opposites only where both compare with
    /// the same value: a lock flag other than 0 or 1 passes neither Lock nor NonLock. A card
    /// without a row of the player's has a training level and a lock flag of 0, and so passes
    /// NonSpecialTraining and NonLock.
    /// </summary>
    static bool isFilterHit(CardParam card, FilterType filterType)
    {
        // CardParam holds plain numbers, and a cast doesn't check them. A number that the enum
        // doesn't name equals none of its values, so the card fails Comedy, Action and Serious but
        // passes NonComedy, NonAction and NonSerious.
        var attribute = (Sys.AttrType)card.attrType;
        var rarity = (Sys.Rarity)card.rarity;
        var team = (TeamType)card.teamType;
        var charaType = (CharaType)card.charaType;
        return filterType switch
        {
            FilterType.None => true,
            FilterType.Comedy => attribute == Sys.AttrType.Comedy,
            FilterType.Action => attribute == Sys.AttrType.Action,
            FilterType.Serious => attribute == Sys.AttrType.Serious,
            FilterType.NonComedy => attribute != Sys.AttrType.Comedy,
            FilterType.NonAction => attribute != Sys.AttrType.Action,
            FilterType.NonSerious => attribute != Sys.AttrType.Serious,
            FilterType.Spring => Sys.IsSpring(team),
            FilterType.Summer => Sys.IsSummer(team),
            FilterType.Autumn => Sys.IsAutumn(team),
            FilterType.Winter => Sys.IsWinter(team),
            FilterType.TeamTypeOthers => Sys.IsOthers(team),
            FilterType.NonSpring => !Sys.IsSpring(team),
            FilterType.NonSummer => !Sys.IsSummer(team),
            FilterType.NonAutumn => !Sys.IsAutumn(team),
            FilterType.NonWinter => !Sys.IsWinter(team),
            FilterType.NonTeamTypeOthers => !Sys.IsOthers(team),
            FilterType.N => rarity == Sys.Rarity.N,
            FilterType.R => rarity == Sys.Rarity.R,
            FilterType.SR => rarity == Sys.Rarity.SR,
            FilterType.SSR => rarity == Sys.Rarity.SSR,
            FilterType.NonN => rarity != Sys.Rarity.N,
            FilterType.NonR => rarity != Sys.Rarity.R,
            FilterType.NonSR => rarity != Sys.Rarity.SR,
            FilterType.NonSSR => rarity != Sys.Rarity.SSR,
            FilterType.Main => charaType == CharaType.Main,
            FilterType.NonMain => charaType != CharaType.Main,
            FilterType.Sub => charaType == CharaType.Sub,
            FilterType.NonSub => charaType != CharaType.Sub,
            FilterType.Mob => charaType == CharaType.Mob,
            FilterType.NonMob => charaType != CharaType.Mob,
            FilterType.Others => charaType is CharaType.ExpOthers or CharaType.SkillOthers or CharaType.SellOthers,
            FilterType.NonOthers => charaType
                is not (CharaType.ExpOthers or CharaType.SkillOthers or CharaType.SellOthers),
            FilterType.ExpOthers => charaType == CharaType.ExpOthers,
            FilterType.SkillOthers => charaType == CharaType.SkillOthers,
            FilterType.SellOthers => charaType == CharaType.SellOthers,
            FilterType.IntimacyMax => card.intimacy == card.maxIntimacy,
            FilterType.NonIntimacyMax => card.intimacy != card.maxIntimacy,
            FilterType.BestSeason => card.boostObj != null,
            FilterType.NonBestSeason => card.boostObj == null,
            FilterType.NonBlooming => card.bloomCount == 0,
            FilterType.NonSpecialTraining => card.specialTrainingLevel == 0,
            FilterType.Lock => card.isLock == 1,
            FilterType.NonLock => card.isLock == 0,
            FilterType.NonGuest => card.getType == (int)Sys.AlbumType.OwnCard,
            _ => false,
        };
    }
}
