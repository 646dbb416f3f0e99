namespace Quorel.Features.Story.Select;

/// <summary>Stories of two cards and those of the camps, as one list with a heading above each kind.</summary>
public sealed class StoryData
{
    public enum EnumCrossType { All, Camp, Cross }

    /// <summary>The year of the stories that are shown: the year as a number, or All.</summary>
    public enum EnumCrossConditions { All }
    public enum EnumLinkItemType { Title, Item, Blank }

    public sealed record OtherStories(EnumCrossType storyType, EnumLinkItemType linkItemType)
    {
        public int storyId, nameId, cardId1;

        /// <summary>The second card of a story of two cards; null for a camp story.</summary>
        public int? cardId2;
        public bool openFlag, readFlag, hideFlag;

        /// <summary>Whether a player without the card can read the first pages.</summary>
        public bool sampleFlag;
        public string opDate = "";

        public bool IsStoryRow => linkItemType == EnumLinkItemType.Item;
        public bool IsHeadingRow => linkItemType == EnumLinkItemType.Title;
        public int Year => AppSceneStory.DateOf(opDate).Year;

        /// <summary>The cards that the story is about; none for a heading.</summary>
        public int[] Cards
        {
            get
            {
                if (!IsStoryRow) return [];
                return cardId2 is { } secondCard ? [cardId1, secondCard] : [cardId1];
            }
        }
    }

    public List<OtherStories> OtherStoriesData { get; } = [];

    /// <summary>The years in which there were stories, the earliest first.</summary>
    public int[] Years => [.. OtherStoriesData.Where(static one => one.IsStoryRow)
        .Select(static one => one.Year).Distinct().Order()];

    public void Init()
    {
        SetOtherStoriesData(EnumCrossType.Cross, (SysMaster.Instance.m_story_cross_backstage ?? []).Select(static row =>
        {
            var playerRow = SysUser.Instance.u_story_cross_backstage?.FirstOrDefault(playerStory =>
                playerStory.cross_backstage_id == row.cross_backstage_id);
            return new OtherStories(EnumCrossType.Cross, EnumLinkItemType.Item)
            {
                storyId = row.cross_backstage_id, nameId = row.cross_backstage_name_id, cardId1 = row.cross_card_id1,
                cardId2 = row.cross_card_id2, opDate = row.op_date ?? "",
                openFlag = playerRow is { cross_card1_get_flag: 1 } or { cross_card2_get_flag: 1 },
                readFlag = playerRow?.read_flag == 1,
            };
        }));
        SetOtherStoriesData(EnumCrossType.Camp, (SysMaster.Instance.m_story_camp_backstage ?? []).Select(static row =>
        {
            var playerRow = SysUser.Instance.u_story_camp_backstage?.FirstOrDefault(playerStory =>
                playerStory.camp_backstage_id == row.camp_backstage_id);
            return new OtherStories(EnumCrossType.Camp, EnumLinkItemType.Item)
            {
                storyId = row.camp_backstage_id, nameId = row.camp_backstage_name_id, cardId1 = row.card_id,
                opDate = row.op_date ?? "", openFlag = playerRow != null, readFlag = playerRow?.read_flag == 1,
                sampleFlag = row.sample_flag == 1,
            };
        }));
    }

    void SetOtherStoriesData(EnumCrossType type, IEnumerable<OtherStories> stories) =>
        OtherStoriesData.AddRange([new(type, EnumLinkItemType.Title), .. stories, new(type, EnumLinkItemType.Blank)]);
}
