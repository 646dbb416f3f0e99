/*
 * Shows one act and answers its tap with the episodes or the reason for its lock. The lock is read
 * once in SetMainItem01, and the tap keeps using that value. WhyLocked names a rank for the early
 * sections and the act before for the later ones; OpeningRankOf also serves the episode rows.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>An act: its picture, how far it has been read, or that it is locked.</summary>
public sealed class StoryMain01ItemMain : StoryPictureItem
{
    public void SetMainItem01(StorySelectMain.SetMain02Delegate setMain02, int act_id,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        var screen = AppSceneStory.Instance!;
        m_texture.Texture = StoryUtil.storyPanelTexture(act_id);
        // An act without records gets just its picture: no name, no counts and no tap.
        if (!screen.mMainStoryInfo.TryGetValue(act_id, out var episodes)) return;
        bool isOpen = screen.UserMainStoryActIdList.Contains(act_id);
        Show(StoryUtil.NameOf(episodes[0]).Act, isOpen, episodes.Count(static one => one.readFlag), episodes.Count,
            episodes.Count(static one => one is { openFlag: true, readFlag: false }));
        StoryRows.SetTap(m_sheet, () =>
        {
            if (isOpen)
            {
                AppUICollider.BlockTouches();
                Run(setMain02(act_id, static () => AppUICollider.UnblockTouches()));
            }
            else inDialogSimple(St_Dialog_Title02.Text(), WhyLocked(act_id, episodes[0].storyOpenRank));
        });
    }

    static string WhyLocked(int act, long rank)
    {
        var screen = AppSceneStory.Instance!;
        if (screen.mStoryActIdList[act].sectionid < AppSceneStory.FirstSectionOpenedByExperience)
            return OpeningRankText(act, rank);
        // Position, not act number, finds the act before: at index 3 it is the one at index 2, and
        // at index 0 the name stays empty.
        int actIndex = screen.mMainStoryInfo.IndexOf(act);
        return St_Dialog_Text16.Text(actIndex == 0
            ? ""
            : StoryUtil.NameOf(screen.mMainStoryInfo.GetAt(actIndex - 1).Value[0]).Act);
    }

    /// <param name="rank">The rank to name when the act has none of its own.</param>
    public static string OpeningRankText(int act, long rank) => St_Dialog_Text01.Text(OpeningRankOf(act, rank));

    /// <summary>
    /// The act's own row in m_story_open wins; without the table or the row the given rank applies.
    /// </summary>
    public static long OpeningRankOf(int act, long rank) =>
        SysMaster.Instance.m_story_open?.FirstOrDefault(row => row.act_id == act)?.story_open_rank ?? rank;
}
