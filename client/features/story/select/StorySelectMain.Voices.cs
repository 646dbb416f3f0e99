/*
 * Decides whether an episode of the story opens with voices, and opens it. NextScene goes straight
 * to the episode except on the Main02 page outside the tutorial, where ShowVoiceDownloadDailog
 * runs first. That coroutine fetches the tables, adds up the missing voices and either calls back
 * at once or leaves the answer to the dialog's buttons.
 */
namespace Quorel.Features.Story.Select;

// Opens episodes, with voices if the player lets them be downloaded.
public sealed partial class StorySelectMain
{
    /// <summary>Tells the player why an act or an episode isn't open.</summary>
    static void inDialogSimple(string title, string message) =>
        UIDialogManager.Confirm(UIDialog.Icon.Caution, title, message, AppSceneStory.TagName);

    /// <summary>Starts an episode.</summary>
    public void NextScene(StoryType storyType, int id, int episodeId, int? programId)
    {
        // mainPanelIn turns Camp into Cross, so Camp is set again here before OpenEpisode passes
        // the page type on.
        if (storyType is StoryType.Camp or StoryType.CampSample) Screen.storyPageType = StoryPageType.Camp;
        if (Screen.storyTutorialInfo.tutorialFlag) OpenEpisode(hasVoices: true);
        else if (Screen.storyPageType == StoryPageType.Main02) Run(ShowVoiceDownloadDailog(id, episodeId, OpenEpisode));
        else OpenEpisode(hasVoices: false);

        void OpenEpisode(bool hasVoices)
        {
            AppUICollider.BlockTouches();
            AppSceneStoryMain.Open(storyType, id, episodeId, hasVoices, programId ?? 0, (int)Screen.storyPageType);
        }
    }

    /// <summary>Asks the player before voices are downloaded, unless the options forbid such downloads.</summary>
    static IEnumerator ShowVoiceDownloadDailog(int actId, int episodeId, Action<bool> openEpisode)
    {
        AppLoading.On();
        string episodePath = AppSceneStoryMain.EpisodeTablesPathOf(actId, episodeId);
        // The loading sign goes even if a download throws. A null request isn't waited for.
        try
        {
            foreach (string path in (string[])[AppSceneStoryMain.Path_MasterAsser, episodePath])
            {
                var request = AppResourceManager.Download(path, AppSceneStory.TagName);
                while (request is { IsDone: false }) yield return null;
            }
        }
        finally { AppLoading.Off(); }
        // Needs the episode's tables, so it comes after the downloads.
        long missingBytes = StoryDataLoader.MissingVoices(episodePath, AppSceneStory.TagName)
            .Sum(static path => (long)AppResourceManager.GetAssetSize(path));
        bool mayDownloadVoices = SysOption.GetOptionVoiceDl() == 1;
        bool hasAllVoices = missingBytes == 0;
        // With nothing missing, voices play even if the option forbids downloads; with some
        // missing and downloads forbidden, the episode opens without them.
        if (hasAllVoices || !mayDownloadVoices) openEpisode(hasAllVoices);
        else inMainStoryStart(missingBytes, openEpisode);
    }

    /// <summary>
    /// Close never calls openEpisode, so the player stays on the page. A size of 1572864 is shown
    /// as 1.50.
    /// </summary>
    static void inMainStoryStart(long size, Action<bool> openEpisode) =>
        UIDialogManager.Open(UIDialog.Icon.Caution, St_Dialog_Title03.Text(),
            St_Dialog_Text02.Text(FormattableString.Invariant($"{size / 1024f / 1024:0.00}")),
            UIDialog.Button.S_Mi_Mi_Po,
            [new(SysString.Close), new(Btn_VoiceOff.Text(), () => openEpisode(false)),
                new(Btn_VoiceOn.Text(), () => openEpisode(true))], AppSceneStory.TagName);
}
