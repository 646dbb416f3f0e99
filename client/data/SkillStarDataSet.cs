namespace Quorel.Data;

/// <summary>The data asset that says what star skills raise, and by how much at each level.</summary>
public sealed class SkillStarDataSet : SkillDataSet
{
    public const string Path = "Skill/SkillStar";

    public sealed record SkillStarData(int mSkillStartID, bool mComedy, bool mAction, bool mSerious, int mEffectType);
    public sealed record SkillStarEffectData(int mEffectTypeId, int mSkillLevel, double mEffectValue,
        string? mTargetType, string? mStringId);

    public List<SkillStarData> skillStarDataList = [];
    public List<SkillStarEffectData> skillStarEffectDataList = [];

    protected override System.Collections.IList[] Lists => [skillStarDataList, skillStarEffectDataList];
}
