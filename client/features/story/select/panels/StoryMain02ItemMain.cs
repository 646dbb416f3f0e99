/*
 * Fills a reusable row with an episode of an act and sets what its tap does. An open episode runs
 * the tutorial's outAction and starts the scene. A locked one gives the first reason that fits: an
 * unread episode before it, the story experience needed in later sections, or the rank needed in
 * earlier ones. FindUnreadBefore supplies the first of these and returns null while experience or
 * rank is still short.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>An episode of the main story.</summary>
public sealed class StoryMain02ItemMain : Component
{
    [Authored] Label labelStoryNum = null!, labelTitle = null!;
    [Authored] SceneObject ctrlNew = null!, ctrlPop = null!, m_row = null!;

    [Authored] public WidgetColorContainer baseColorContainer = null!, numBaseColorContainer = null!;
    [Authored] UILabelColorContainer labelStoryNumUILabelColorContainer = null!;

    public void setMainItem02(AppSceneStory.MainStoryInfo mainStoryInfo,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple, StoryCtrlMain02.inDialogExpDelegate inDialogExp)
    {
        var info = mainStoryInfo;
        var name = StoryUtil.NameOf(info);
        labelStoryNum.Text = name.Number;
        labelTitle.Text = name.Title;
        ctrlNew.Active = info is { openFlag: true, readFlag: false };
        ctrlPop.Active = !info.openFlag;
        // The cast gives the three containers a common type, so that one loop colours them all by
        // the lock.
        foreach (var colours in (ColorPresets[])[baseColorContainer, numBaseColorContainer,
            labelStoryNumUILabelColorContainer]) colours.ApplyColor(StoryRows.GetColorIndex(info.openFlag));
        StoryRows.SetTap(m_row, () =>
        {
            string title = St_Dialog_Title02.Text();
            if (info.openFlag)
            {
                AppSceneStory.Instance!.storyTutorialInfo.outAction();
                AppSceneStory.Instance.NextScene(
                    AppSceneStory.StoryType.Main, info.actId, info.episodeId, programId: null);
            }
            else if (FindUnreadBefore(info) is { } unreadEpisode)
                inDialogSimple(title, St_Dialog_Text16.Text(StoryUtil.NameOf(unreadEpisode).Title));
            else if (info.sectionId >= AppSceneStory.FirstSectionOpenedByExperience)
                inDialogExp(title, St_Dialog_Text14.Text(name.Number, info.storyOpenExp),
                    info.storyExp, info.storyOpenExp);
            else inDialogSimple(title, StoryMain01ItemMain.OpeningRankText(info.actId, info.storyOpenRank));
        });
    }

    /// <summary>
    /// The previous episode, if only that keeps this one locked because the player hasn't read it; otherwise null.
    /// </summary>
    static AppSceneStory.MainStoryInfo? FindUnreadBefore(AppSceneStory.MainStoryInfo info)
    {
        // Without a status the rank counts as 0.
        long playerRank = SysUser.Instance.u_status?.player_rank ?? 0;
        // The section decides the measure. In an early section with rank 10 needed, a player of
        // rank 12 is told of the unread previous episode; at rank 8 the method returns null and
        // the tap names the rank.
        bool hasEnoughProgress = info.sectionId >= AppSceneStory.FirstSectionOpenedByExperience
            ? info.storyExp >= info.storyOpenExp
            : playerRank >= StoryMain01ItemMain.OpeningRankOf(info.actId, info.storyOpenRank);
        if (!hasEnoughProgress) return null;
        // The previous episode may be the last one of another act.
        var previousEpisode = AppSceneStory.Instance!.mMainStoryInfo.Values.SelectMany(static episodes => episodes)
            .TakeWhile(episode => episode != info).LastOrDefault();
        // The very first episode has none before it, and null fails the pattern, so the result is
        // null.
        return previousEpisode is { readFlag: false } ? previousEpisode : null;
    }
}
