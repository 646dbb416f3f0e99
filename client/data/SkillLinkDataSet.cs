namespace Quorel.Data;

/// <summary>The data asset that says which characters link, and what that raises.</summary>
public sealed class SkillLinkDataSet : SkillDataSet
{
    public const string Path = "Skill/SkillLink";

    public sealed class SkillLinkData
    {
        public int mSkillLinkID;

        /// <summary>The group of this link. Of one group only the best link counts.</summary>
        public int mSkillLinkGroupID;
        public int mSection;

        /// <summary>The time from which the link counts; empty for always.</summary>
        public string? mOpDateTime;
        public double mComedy, mAction, mSerious;

        // Characters, 0 for none, each with the section that its card must have, 0 for any.
        public int mTartget1, mTartget1Section, mTartget2, mTartget2Section, mTartget3, mTartget3Section,
            mTartget4, mTartget4Section, mTartget5, mTartget5Section, mTartget6, mTartget6Section;

        public IEnumerable<SysUser.linkSkillChr> Targets => new SysUser.linkSkillChr[]
        {
            new(mTartget1, mTartget1Section), new(mTartget2, mTartget2Section), new(mTartget3, mTartget3Section),
            new(mTartget4, mTartget4Section), new(mTartget5, mTartget5Section), new(mTartget6, mTartget6Section),
        }.Where(static target => target.chrId > 0);
    }

    public List<SkillLinkData> skillLinkDataList = [];

    protected override System.Collections.IList[] Lists => [skillLinkDataList];
}
