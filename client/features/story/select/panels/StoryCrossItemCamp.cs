namespace Quorel.Features.Story.Select.Panels;

/// <summary>
/// The content of a camp story's row. Of some camp stories a player without the card can read the first pages.
/// </summary>
public sealed class StoryCrossItemCamp : Component
{
    [Authored] Label m_labelName = null!, m_labelTitle = null!;
    [Authored] Picture m_textureChr01 = null!;
    [Authored] TouchArea m_btnRead = null!;

    public bool HasSample => m_btnRead.Object.Active;

    public void SetCampItem02(StoryData.OtherStories story)
    {
        m_labelTitle.Text = StoryCrossItemCross.TitleOf(story);
        m_labelName.Text = StoryCrossItemCross.FirstNameOn(story.cardId1);
        m_textureChr01.Texture = StoryCrossItemCross.IconOf(story.cardId1);
        m_btnRead.Object.Active = story is { openFlag: false, sampleFlag: true };
        StoryRows.SetTap(m_btnRead.Object,
            () => AppSceneStory.Instance!.NextScene(
                AppSceneStory.StoryType.CampSample, id: 0, story.storyId, programId: null),
            AppSound.BasicSeCue.Ok);
    }
}
