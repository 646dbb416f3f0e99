namespace Quorel.Features.Story.Select.Panels;

/// <summary>A troupe on the page of backstage stories. The last row has the choruses instead.</summary>
public sealed class StoryBack01ItemMain : StoryChr01ItemMain
{
    public void SetBackItem01(StorySelectMain.SetBack02Delegate setBack02, int troupeId)
    {
        bool showsActors = troupeId < AppSceneStory.ensembleId;
        var screen = AppSceneStory.Instance!;
        Show(troupeId, showsActors ? screen.teamInfo.GetValueOrDefault(troupeId)?.charaList ?? [] : Choruses,
            showsActors ? StoryUtil.storyBackTexture : StoryUtil.storyEnsembleTexture,
            showsActors ? SysString.GetCharaFirstName : StorySelectMain.TroupeName,
            id => showsActors
                ? CountNewEpisodes(id)
                : screen.teamInfo.GetValueOrDefault(id)?.charaList.Sum(CountNewEpisodes) ?? 0,
            id => Run(setBack02(troupeId, id, static () => { })));

        int CountNewEpisodes(int person) =>
            screen.mBackStageEpisodeInfo.GetValueOrDefault(person)
                ?.Count(static one => one is { openFlag: true, readFlag: false }) ?? 0;
    }

    /// <summary>
    /// The numbers of the choruses, which are the unnamed people of a troupe: 5 for those without a troupe, then a
    /// number for each troupe.
    /// </summary>
    public static readonly int[] Choruses = [5, 6, 7, 8, 9];
}
