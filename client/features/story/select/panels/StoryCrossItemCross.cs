/*
 * Shows a story by its title and by the first and last of its cards, and offers the lookups of
 * title, name and icon that the rows of camp stories use too.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>The content of a row with a story of two cards.</summary>
public sealed class StoryCrossItemCross : Component
{
    [Authored] Label m_labelName = null!, m_labelTitle = null!;
    [Authored] Picture m_textureChr01 = null!, m_textureChr02 = null!;

    public void SetCrossItem02(StoryData.OtherStories story)
    {
        // There must be at least one card. With just one, cards[0] and cards[^1] are the same, so
        // both pictures show it.
        int[] cards = story.Cards;
        m_labelTitle.Text = TitleOf(story);
        m_labelName.Text = St_Crossstory01.Text(FirstNameOn(cards[0]), FirstNameOn(cards[^1]));
        m_textureChr01.Texture = IconOf(cards[0]);
        m_textureChr02.Texture = IconOf(cards[^1]);
    }

    public static string TitleOf(StoryData.OtherStories story) =>
        FixedStringManager.Instance!.GetString(Texts.D_StoryCross, story.nameId) ?? "";
    public static string FirstNameOn(int card) =>
        SysString.GetCharaFirstName(SysMaster.GetCardObject(card)?.chara_id ?? 0);
    public static Texture? IconOf(int card) =>
        AppResourceManager.Load<Texture>(SysPath.GetCardIcon(card), AppSceneStory.TagName);
}
