/*
 * Builds the texts of star and ad-lib skills by joining a card's master rows with data assets and
 * the game's string tables. A star skill leads from the card to an effect type, and from that and
 * the level to a text number. An ad-lib skill is first gathered into an AdlibSkillSet, which
 * GetAdlibSkillEffectString then turns into words. Assets load under the caller's tag, and with a
 * default tag the methods that build texts return an empty one.
 */
namespace Quorel.Data;

// The texts of skills. Data assets, which are loaded for the caller's tag, say what a skill does at which level.
public static partial class SysMaster
{
    const string SkillFolder = "DataAsset/";
    public const string STARASSET = SkillStarDataSet.Path;

    /// <summary>A card's ad-lib skill at one level.</summary>
    public sealed class AdlibSkillSet
    {
        /// <summary>
        /// These come from the arguments and the skill's master row, so they are filled even when
        /// no asset is given.
        /// </summary>
        public int skill_level, skill_adlib_id, skill_adlib_name_id, skill_adlib_explanation_id;
        public bool isEffect_co, isEffect_ac, isEffect_sr;
        /// <summary>
        /// Keys into the asset's level tables: each is searched together with the skill level to
        /// get the chance and the effect.
        /// </summary>
        public int mRate_id, mEffect_id;
        public double rateNum, effectValue;

        /// <summary>The number of the effect's text.</summary>
        public string? effectString;
    }

    /// <summary>
    /// The path goes without folder and ending, since both are added here.
    /// </summary>
    public static T? LoadSkills<T>(string path, Tag tagName) where T : class =>
        AppResourceManager.Load<T>($"{SkillFolder}{path}.asset", tagName);

    public static string GetStarSkillEffectString(int card_id, int skill_level, Tag tagName) =>
        GetStarSkillEffectString(GetCardObject(card_id)?.attr_type ?? 0, card_id, skill_level, tagName);

    /// <summary>
    /// The attribute only chooses the word put into the text. The skill itself is always taken from
    /// the card.
    /// </summary>
    public static string GetStarSkillEffectString(int attr_type, int card_id, int skill_level, Tag tagName)
    {
        if (tagName == default || GetCardObject(card_id)?.skill_star_id is not { } skill) return "";
        var set = LoadSkills<SkillStarDataSet>(STARASSET, tagName) ?? new();
        int effectType = set.skillStarDataList.Find(data => data.mSkillStartID == skill)?.mEffectType ?? 0;
        int textId = 0;
        // Three cases differ here. No row for this level leaves textId at 0 and the sentence is
        // built without an effect. A row with an empty text number ends with an empty result. A
        // number that can't be read, or is 0, is reported, but the sentence is still built without
        // an effect.
        if (set.skillStarEffectDataList.Find(data => data.mEffectTypeId == effectType
            && data.mSkillLevel == skill_level) is { } effect)
        {
            if (string.IsNullOrEmpty(effect.mStringId)) return "";
            if (!int.TryParse(effect.mStringId, out textId) || textId == 0)
                App.Assert($"card {card_id}: the star skill's data is missing, update {STARASSET}");
        }
        string? attribute = (Sys.AttrType)attr_type switch
        {
            Sys.AttrType.Serious => SysString.Sr,
            Sys.AttrType.Action => SysString.Ac,
            Sys.AttrType.Comedy => SysString.Co,
            _ => "",
        };
        return FixedStringAppStringD_LeadSkill_Text.ID.Le_Skill_Text001.Text(attribute,
            textId == 0 ? "" : SysString.GetCommon(textId));
    }

    /// <summary>
    /// A default tag gives null, whereas an asset that fails to load as null still gives a set with
    /// the master row's ids.
    /// </summary>
    public static AdlibSkillSet? GetAdlibSkillSet(int card_id, int adlibSkillLevel, Tag tagName) =>
        tagName == default
            ? null
            : GetAdlibSkillSet(card_id, adlibSkillLevel,
                LoadSkills<SkillAdlibDataSet>(SkillAdlibDataSet.Path, tagName));

    public static AdlibSkillSet? GetAdlibSkillSet(int card_id, int adlibSkillLevel, SkillAdlibDataSet? asset_adlib)
    {
        if (GetCardObject(card_id)?.skill_adlib_id is not { } id || GetSkillAdlibObject(id) is not { } row) return null;
        var set = new AdlibSkillSet
        {
            skill_level = adlibSkillLevel,
            skill_adlib_id = id,
            skill_adlib_name_id = row.skill_adlib_name_id,
            skill_adlib_explanation_id = row.skill_adlib_explanation_id,
        };
        if (asset_adlib == null) return set;
        // A skill missing from the asset keeps both keys at 0, and the searches below then run
        // with 0.
        if (asset_adlib.skillAdlibDataList.Find(data => data.mSkillAdlibID == id) is { } skill)
        {
            set.isEffect_co = skill.mComedy;
            set.isEffect_ac = skill.mAction;
            set.isEffect_sr = skill.mSerious;
            set.mRate_id = skill.mRateId;
            set.mEffect_id = skill.mEffectId;
        }
        // Chance and effect are looked up separately, so one can be found without the other. A
        // missing chance becomes 0, and a missing effect leaves effectString null.
        set.rateNum = asset_adlib.skillAdlibLevelProbabilityDataList.Find(data => data.mRateId == set.mRate_id
            && data.mSkillLevel == adlibSkillLevel)?.mRate ?? 0;
        if (asset_adlib.skillAdlibLevelEffectDataList.Find(data => data.mEffectId == set.mEffect_id
            && data.mSkillLevel == adlibSkillLevel) is { } effect)
            (set.effectString, set.effectValue) = (effect.mStringId, effect.mEffectValue);
        return set;
    }

    public static string GetAdlibSkillEffectString(int card_id, int skill_adlib_level, Tag tagName)
    {
        if (GetAdlibSkillSet(card_id, skill_adlib_level, tagName) is not { } set) return "";
        // Flags that are off add nothing, so a skill for comedy and serious gives those two words
        // joined without a separator.
        string? comedy = set.isEffect_co ? SysString.Co : "", action = set.isEffect_ac ? SysString.Ac : "",
            serious = set.isEffect_sr ? SysString.Sr : "";
        string targets = comedy + action + serious;
        // A null effectString fails to parse and leads to the report below. The invariant culture
        // keeps the decimal point on every device: 12.5 is written as "12.5", never "12,5".
        if (int.TryParse(set.effectString, out int text))
            return string.Format(SysString.GetD_AdlibSkill_Text(set.skill_adlib_explanation_id) ?? "", targets,
                set.rateNum.ToString("G15", CultureInfo.InvariantCulture), SysString.GetCommon(text));
        App.Assert($"card {card_id}: the ad-lib skill's effect has no text number");
        return "";
    }
}
