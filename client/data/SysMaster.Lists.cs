/*
 * Picks campaigns, character ids and a draw's bonus letter out of the master tables that the data
 * store holds. The named campaign methods pass a target and their types to GetCampaignInfo, and
 * the troupe methods pass through GetCharactorIdList with the material kinds left out. The letter
 * lookup goes from the scout's row to its rewards and from each candidate reward to the item
 * table, so it finds a letter only once both tables are there. Nothing is kept between calls: each
 * one searches the current tables again.
 */
namespace Quorel.Data;

// Campaigns, characters by team, and the letters, a kind of item, that draws give as a bonus.
public static partial class SysMaster
{
    /// <summary>
    /// A null typeList accepts every type, even a row without one, while an empty array accepts no
    /// row. List gives null for a missing or empty table, which becomes an empty list here, so
    /// callers can loop without a check.
    /// </summary>
    public static List<MCampaignObject> GetCampaignInfo(Sys.CampaignTarget target, int[]? typeList) =>
        List(Instance.m_campaign,
            row => row.campaign_target == (int)target
                && (typeList == null || (row.campaign_type is { } type && typeList.Contains(type)))) ?? [];

    [ForPatches]
    public static List<MCampaignObject> GetCampaignInfoMember() => GetCampaignInfo(Sys.CampaignTarget.Member,
        [(int)Sys.CampaignTypeMember.SuccessUp, (int)Sys.CampaignTypeMember.SkillUp]);
    [ForPatches]
    public static List<MCampaignObject> GetCampaignInfoLesson() => GetCampaignInfo(Sys.CampaignTarget.Acting,
        [(int)Sys.CampaignTypeActing.Lesson_DropUp, (int)Sys.CampaignTypeActing.Lesson_ExpUp,
            (int)Sys.CampaignTypeActing.Lesson_IntimacyUp, (int)Sys.CampaignTypeActing.Lesson_LearningUp,
            (int)Sys.CampaignTypeActing.Lesson_LpHalf]);
    /// <summary>
    /// Digest campaigns share their target with the lesson campaigns, so only the type keeps the
    /// two lists apart.
    /// </summary>
    public static List<MCampaignObject> GetCampaignInfoDigest() =>
        GetCampaignInfo(Sys.CampaignTarget.Acting, [(int)Sys.CampaignTypeActing.Digest_CoinUp]);
    public static List<MCampaignObject> GetCampaignInfoArbeit() => GetCampaignInfo(Sys.CampaignTarget.Arbeit,
        [(int)Sys.CampaignTypeArbeit.CoinUp, (int)Sys.CampaignTypeArbeit.DropUp]);
    /// <summary>
    /// Without a type list, scout campaigns count whatever their type, including rows whose type is
    /// null.
    /// </summary>
    [ForPatches] public static List<MCampaignObject> GetCampaignInfoScout() =>
        GetCampaignInfo(Sys.CampaignTarget.Scout, typeList: null);
    [ForPatches] public static List<MCampaignObject> GetCampaignInfoMenu() =>
        GetCampaignInfo(Sys.CampaignTarget.Menu, typeList: null);

    /// <summary>Returns the troupe of a character. An ensemble counts as its season's troupe.</summary>
    [ForPatches] public static Sys.TeamType GetTeamType(int chara_id) =>
        Sys.ConvertTeam((Sys.TeamType)(GetCharaObject(chara_id)?.team_type ?? (int)Sys.TeamType.Others));

    /// <param name="target_teamType">A season's troupe, which includes its ensemble, or null for all.</param>
    public static List<int>? GetCharactorIdList(Sys.TeamType? target_teamType,
        IReadOnlyList<Sys.CharaType>? except_charaType)
    {
        // Rows are compared after ConvertTeam has turned an ensemble into its season's troupe, so
        // an ensemble as the target would match nobody. It is refused here instead of giving a
        // misleading empty list.
        if (target_teamType is { } team && Sys.IsEnsemble(team))
        {
            App.Assert("春・夏・秋・冬・その他 のみ指定出来ます."); // only seasons and others may be asked for
            return null;
        }
        // A missing character table gives an empty list, so null is left to mean a refused target.
        // When except_charaType is null, the Contains test yields null, which is not true, and no
        // kind is left out.
        return [.. (Instance.m_chara ?? [])
            .Where(row => (target_teamType == null || Sys.ConvertTeam((Sys.TeamType)row.team_type) == target_teamType)
                && except_charaType?.Contains((Sys.CharaType)row.chara_type) != true)
            .Select(static row => row.chara_id)];
    }

    /// <summary>
    /// CharaType_Material holds ExpOthers and SkillOthers but not SellOthers, so characters of that
    /// last kind stay in the result.
    /// </summary>
    public static List<int>? GetCharactorIdList_ExceptMaterial() =>
        GetCharactorIdList(target_teamType: null, CharaType_Material);
    public static List<int>? GetCharactorIdList_ExceptMaterial(Sys.TeamType teamType) =>
        GetCharactorIdList(teamType, CharaType_Material);
    [ForPatches] public static List<int>? GetSpringCharactorIdList_ExceptMaterial() =>
        GetCharactorIdList_ExceptMaterial(Sys.TeamType.Spring);
    [ForPatches] public static List<int>? GetSummerCharactorIdList_ExceptMaterial() =>
        GetCharactorIdList_ExceptMaterial(Sys.TeamType.Summer);
    [ForPatches] public static List<int>? GetAutumnCharactorIdList_ExceptMaterial() =>
        GetCharactorIdList_ExceptMaterial(Sys.TeamType.Autumn);
    [ForPatches] public static List<int>? GetWinterCharactorIdList_ExceptMaterial() =>
        GetCharactorIdList_ExceptMaterial(Sys.TeamType.Winter);
    [ForPatches] public static List<int>? GetOthersCharactorIdList_ExceptMaterial() =>
        GetCharactorIdList_ExceptMaterial(Sys.TeamType.Others);

    /// <summary>
    /// Returns the letter, a kind of item, that a draw of 1 or 10 cards gives as a bonus; without one, an empty reward.
    /// </summary>
    [ForPatches] public static ItemEventInfoObject GetScoutBonusLetterInfo(int scout_id, int scoutCount)
    {
        const int singleDraw = 1, largeDraw = 10;
        // A count of 10 reads bonus_continuously and a count of 1 reads bonus_once. Any other
        // count, such as 5, passes null on and ends as an empty reward, as does an unknown scout.
        return GetScoutBonusLetterInfo(scoutCount switch
        {
            largeDraw => GetScoutObject(scout_id)?.bonus_continuously,
            singleDraw => GetScoutObject(scout_id)?.bonus_once,
            _ => null,
        });
    }

    /// <summary>
    /// The reward's type is tested first, because option_id is looked up as an item id only for an
    /// OthersItem. The first reward that passes wins, and later letters in the same bonus are
    /// ignored.
    /// </summary>
    public static ItemEventInfoObject GetScoutBonusLetterInfo(ItemEventInfoRootObject? bonus) =>
        First(bonus?.item_event_info,
            static reward => reward.type == (int)Sys.ItemType.OthersItem && reward.option_id is { } id
                && GetItemObject(id) is { item_category: (int)Sys.ItemCategory.Others } item
                && item.effect_type == (int)Sys.ItemOthersEffectType.ScoutLetter) ?? new();
}
