/*
 * Fills a row with one backstage story and decides what a tap on it does. The texts, picture,
 * marks and colour are set at once from the story's info, while the tap handler looks at openFlag
 * only when it runs.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>A backstage story, with the card that it is about.</summary>
public sealed class StoryBack02ItemMain : Component
{
    [Authored] Label labelName = null!, labelTitle = null!;
    [Authored] WidgetColorContainer colorContainer = null!;
    [Authored] SceneObject ctrlNew = null!, m_locked = null!, m_row = null!;
    [Authored] Picture m_card = null!;

    public void setBackItem02(AppSceneStory.BackStageEpisodeInfo backStageEpisodeInfo,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        var info = backStageEpisodeInfo;
        // A card that isn't found is shown with the name of rarity 1.
        string rarity = SysString.GetRarityName(SysMaster.GetCardObject(info.cardId)?.rarity ?? 1);
        string? card = SysString.GetCardName(info.cardId);
        string? episode = SysString.GetD_StoryBack(info.backstageEpisodeNameId);
        // Rarity, card and episode are put into one text, whose first line becomes the name and
        // whose second line becomes the title.
        string[] lines = StoryUtil.SplitLines(St_Back01.Text(rarity, card, episode), 2);
        labelName.Text = lines[0];
        labelTitle.Text = lines[1];
        m_card.Texture = AppResourceManager.Load<Texture>(SysPath.GetCardIcon(info.cardId), AppSceneStory.TagName);
        ctrlNew.Active = info is { openFlag: true, readFlag: false };
        m_locked.Active = !info.openFlag;
        colorContainer.ApplyColor(StoryRows.GetColorIndex(info.openFlag));
        StoryRows.SetTap(m_row, () =>
        {
            if (info.openFlag)
                AppSceneStory.Instance!.NextScene(AppSceneStory.StoryType.Back, info.backstageId,
                    info.backstageEpisodeId, programId: null);
            else inDialogSimple(St_Dialog_Title02.Text(),
                St_Dialog_Text03.Text(rarity, card, Common.Closeness.Text(), info.openIntimacy));
        }, AppSound.BasicSeCue.Ok);
    }
}
