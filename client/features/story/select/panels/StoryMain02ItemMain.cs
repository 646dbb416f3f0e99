namespace Quorel.Features.Story.Select.Panels;

/// <summary>An episode of the main story.</summary>
public sealed class StoryMain02ItemMain : Component
{
    [Authored] Label labelStoryNum = null!, labelTitle = null!;
    [Authored] SceneObject ctrlNew = null!, ctrlPop = null!, m_row = null!;

    // 0 for an open episode, 1 for a locked one.
    [Authored] public WidgetColorContainer baseColorContainer = null!, numBaseColorContainer = null!;
    [Authored] UILabelColorContainer labelStoryNumUILabelColorContainer = null!;

    public void setMainItem02(AppSceneStory.MainStoryInfo mainStoryInfo,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple, StoryCtrlMain02.inDialogExpDelegate inDialogExp)
    {
        var info = mainStoryInfo;
        var name = StoryUtil.NameOf(info);
        (labelStoryNum.Text, labelTitle.Text) = (name.Number, name.Title);
        (ctrlNew.Active, ctrlPop.Active) = (info is { openFlag: true, readFlag: false }, !info.openFlag);
        foreach (var colours in (ColorPresets[])[baseColorContainer, numBaseColorContainer,
            labelStoryNumUILabelColorContainer]) colours.ApplyColor(info.openFlag ? 0 : 1);
        StoryRows.SetTap(m_row, () =>
        {
            string title = St_Dialog_Title02.Text();
            if (info.openFlag)
            {
                AppSceneStory.Instance!.storyTutorialInfo.outAction();
                AppSceneStory.Instance.NextScene(AppSceneStory.StoryType.Main, info.actId, info.episodeId, null);
            }
            else if (UnreadBefore(info) is { } before)
                inDialogSimple(title, St_Dialog_Text16.Text(StoryUtil.NameOf(before).Title));
            else if (info.sectionId >= AppSceneStory.ExperienceSection)
                inDialogExp(title, St_Dialog_Text14.Text(name.Number, info.storyOpenExp), info.storyExp,
                    info.storyOpenExp);
            else inDialogSimple(title, StoryMain01ItemMain.OpeningRankText(info.actId, info.storyOpenRank));
        });
    }

    /// <summary>The unread episode before this one, if the player is far enough for this one; otherwise null.</summary>
    static AppSceneStory.MainStoryInfo? UnreadBefore(AppSceneStory.MainStoryInfo info)
    {
        bool isFarEnough = info.sectionId >= AppSceneStory.ExperienceSection
            ? info.storyExp >= info.storyOpenExp
            : (SysUser.Instance.u_status?.player_rank ?? 0) >= StoryMain01ItemMain.OpeningRankOf(info.actId,
                info.storyOpenRank);
        // The episode before may be the last one of another act.
        return isFarEnough && AppSceneStory.Instance!.mMainStoryInfo.Values.SelectMany(static act => act)
            .TakeWhile(one => one != info).LastOrDefault() is { readFlag: false } before ? before : null;
    }
}
