/*
 * Plays the voice that calls out an act, and settles whether an episode is read aloud.
 * AskForVoices is a coroutine that fetches two data sets, adds up the voice files still missing on
 * the device and reports through its callback. Ask comes in only when something is missing and the
 * option allows loading, and the answer then arrives from a button after the coroutine has ended.
 */
using System.Collections;
using Words = Quorel.Text.FixedStringAppStringStory.ID;

namespace Quorel.Features.Story;

// Acts are called out, and their episodes are read aloud if the player lets their voices be loaded.
public sealed partial class StorySelectMain
{
    static string TitleVoices => SysSound.GetStoryTitleVoice().cueSheetName;

    /// <summary>One call takes the place of the other.</summary>
    static void CallOut(int act)
    {
        if (AppCueSheetManager.Instance?.getCueSheet(TitleVoices) is not { } sheet) return;
        sheet.stop();
        // Cues count from zero, so act 1 plays the cue "0".
        sheet.playVoice($"{act - 1}");
    }

    /// <summary>Asks before voices that aren't on the device yet, unless the options say that none shall be loaded.</summary>
    static IEnumerator AskForVoices(StoryEntry entry, Action<bool> read)
    {
        AppLoading.On();
        string basic = AppSceneStoryMain.BasicPathOf(entry.Story, entry.Episode);
        foreach (string path in (string[])[AppSceneStoryMain.Path_MasterAsser, basic])
        {
            // A null request counts as finished, so the loop waits only for a download that is
            // under way.
            var request = AppResourceManager.Download(path, AppSceneStory.TagName);
            while (request is { IsDone: false }) yield return null;
        }
        AppLoading.Off();
        // If either data set can't be loaded the sum is 0, which leads to read(true) without a
        // question. Sizes are added as long, so that many files can't overflow an int.
        long missing = AppResourceManager.Load<StoryBasicDataSet>(AppSceneStoryMain.Path_MasterAsser, AppSceneStory.TagName) is { } shared
            && AppResourceManager.Load<StoryBasicDataSet>(basic, AppSceneStory.TagName) is { } own
            ? StoryDataLoader.VoiceFiles(shared, own).Where(static path => !AppResourceManager.IsDownloaded(path)).Sum(static path => (long)AppResourceManager.GetAssetSize(path)) : 0;
        if (missing == 0) read(true);
        else if (SysOption.GetOptionVoiceDl() != 1) read(false);
        else Ask(missing, read);
    }

    static void Ask(long bytes, Action<bool> read)
    {
        // Declared before it is created because the button handlers capture the variable.
        UIDialog dialog = null!;
        // Close only shuts the dialog and never calls read, so a caller mustn't wait for an
        // answer. The other two answer once the dialog is out.
        dialog = UIDialogManager.Create(UIDialog.Window.Small, UIDialog.Icon.Caution, SysString.GetStory(Words.St_Dialog_Title03), "Prefab/UI/Dialog/DialogContS_Text", UIDialog.Button.S_Mi_Mi_Po,
            SysString.Close, _ => dialog.Out(), SysString.GetStory(Words.Btn_VoiceOff), _ => dialog.Out(_ => read(false)), SysString.GetStory(Words.Btn_VoiceOn), _ => dialog.Out(_ => read(true)),
            App.UI.Front, AppSceneStory.TagName);
        // 1,572,864 bytes are shown as 1.50, with a point in any locale.
        dialog.Object.First<UIDialogText>()!.label.Text = StoryShelf.Text(Words.St_Dialog_Text02, FormattableString.Invariant($"{bytes / 1024f / 1024:0.00}"));
        dialog.InOnce();
    }
}
