namespace Quorel.Data;

/// <summary>The data asset that says what ad-lib skills raise, how often and by how much at each level.</summary>
public sealed class SkillAdlibDataSet : SkillDataSet
{
    public const string Path = "Skill/SkillAdlib";

    public sealed record SkillAdlibData(int mSkillAdlibID, bool mComedy,
        bool mAction, bool mSerious, int mEffectId, int mRateId);
    public sealed record SkillAdlibLevelProbabilityData(int mRateId, int mSkillLevel, double mRate);
    public sealed record SkillAdlibLevelEffectData(int mEffectId,
        int mSkillLevel, string? mStringId, double mEffectValue);

    public List<SkillAdlibData> skillAdlibDataList = [];
    public List<SkillAdlibLevelProbabilityData> skillAdlibLevelProbabilityDataList = [];
    public List<SkillAdlibLevelEffectData> skillAdlibLevelEffectDataList = [];

    protected override System.Collections.IList[] Lists =>
        [skillAdlibDataList, skillAdlibLevelProbabilityDataList, skillAdlibLevelEffectDataList];
}
