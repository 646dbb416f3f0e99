namespace Quorel.Data;

/// <summary>The data asset that says which cards link in an event, and what that raises.</summary>
public sealed class SkillEventDataSet : SkillDataSet
{
    public const string Path = "Skill/SkillEvent";

    public sealed class SkillEventData
    {
        public int mSkillEventID;
        public double mComedy, mAction, mSerious;

        // The bloom groups of the cards that link, 0 for none.
        public int mTartget1, mTartget2, mTartget3, mTartget4, mTartget5, mTartget6;

        public IEnumerable<int> Targets =>
            new[] { mTartget1, mTartget2, mTartget3, mTartget4, mTartget5, mTartget6 }
                .Where(static target => target > 0);
    }

    public List<SkillEventData> skillEventDataList = [];

    protected override System.Collections.IList[] Lists => [skillEventDataList];
}
