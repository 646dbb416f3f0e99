/*
 * Builds and opens the jukebox's dialogs and hands the player's answer back through callbacks,
 * keeping no state of its own between calls. The filter and song-list dialogs pass on what was
 * chosen, while the favourites dialog saves the choice itself before it reports back. The download
 * dialog stands between a tap on a song and its playback: MenuJukeboxMain passes the player's
 * toggle as the callback, which runs at once or after the download.
 */
using FilterType = Quorel.Features.Jukebox.MenuJukeboxDataManager.FilterType;

namespace Quorel.Features.Jukebox;

/// <summary>Dialogs that filter songs, tell about one, choose favourites, and ask before a download.</summary>
public static class MenuJukeboxDialogManager
{
    static Tag Tag => AppSceneMenuJukebox.TagName;

    /// <summary>
    /// Also labels the list's sort button, so a change shows there and in the filter dialog. All
    /// and any undefined value take the last case.
    /// </summary>
    public static string Label(FilterType type) => type switch
    {
        FilterType.Vocal => Jb_Vocal.Text(),
        FilterType.Bgm => Jb_BGM.Text(),
        _ => SysString.All ?? ""
    };

    public static void InDialogMusicFilter(FilterType selectedType, Action<FilterType> onChosen)
    {
        var types = new UIDialogFilterScroll.State.Item(Jb_Dialog_Title05.Text(), GetRowLength: 1,
            IsMultiPress: false, IsDoublePress: false,
            [.. ((FilterType[])[FilterType.Vocal, FilterType.Bgm, FilterType.All])
                .Select(static type => new UIDialogFilterScroll.State.Item.Button(type, Label(type)))]);
        // If no filter comes back, FirstOrDefault gives the enum's zero value, which is All, so
        // the list then shows every song.
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Jb_Dialog_Title05.Text(),
            new(types), chosenFilters =>
                onChosen(chosenFilters.OfType<FilterType>().FirstOrDefault()), App.UI.Front, Tag);
        dialog.SetEnumList(chosenFilters: [selectedType]);
        dialog.InOnce();
    }

    /// <summary>
    /// Calls <c>play</c> if the song's files are there; otherwise asks the player first, and downloads them.
    /// </summary>
    public static void InDialogMusicDownload(int songId, Action play)
    {
        // Every path of the song must be present; one missing file leads to the question below.
        if (MenuJukeboxSoundManager.IsDownloaded(songId))
        {
            play();
            return;
        }
        // Playback waits until the dialog has closed after the download. Cancel never calls play,
        // so the song stays silent.
        UIDialogManager.Ask(UIDialog.Icon.None, Jb_Dialog_Title04.Text(),
            Jb_Dialog_Text01.Text(MenuJukeboxDataManager.NameOf(songId)), new(SysString.Cancel),
            new(SysString.OK,
                dialog => SysDownload.DownloadThen(dialog, Tag, AppBgmManager.GetDownloadPath(songId),
                    () => dialog.Out(_ => play()), () => dialog.Out())), Tag, App.UI.Overlay);
    }

    public static void InDialogMusicInfo(int songId)
    {
        var content = UIDialogManager.CreateContent<DialogContWMusicInfoMain>(DialogContWMusicInfoMain.Path, Tag);
        content.Init(songId);
        UIDialogManager.Tell(UIDialog.Icon.None, Jb_Dialog_Title01.Text(), content);
    }

    /// <param name="onAccepted">Called when the player has accepted his choice.</param>
    public static void InDialogSetMusic(Action onAccepted)
    {
        var content = UIDialogManager.CreateContent<DialogContLSetMusicMain>(DialogContLSetMusicMain.Path, Tag);
        content.Init();
        UIDialogManager.Open(UIDialog.Icon.None, Jb_Dialog_Title02.Text(), content, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(Common.Registration.Text(), () =>
            {
                // Saving comes first because onAccepted redraws the favourites from AppBgmManager.
                // SetLocalData reads indexes 0 to 2, so the list needs at least three entries.
                MenuJukeboxDataManager.SetLocalData(content.FavoriteList);
                onAccepted();
            })]);
    }

    /// <param name="favourites">The songs that are favourites already.</param>
    public static void InDialogMusicListScroll(int[] favourites, Action<int> onChosen)
    {
        // The button's callback reads CurrentMusicId from this content when pressed, not when the
        // dialog opens, so the latest selection counts.
        var content = UIDialogManager.CreateContent<DialogContWMusicListScrollMain>(
            DialogContWMusicListScrollMain.Path, Tag, App.UI.Fore);
        content.Init(favourites);
        // The button that chooses a song is disabled until one was tapped.
        UIDialogManager.Open(UIDialog.Icon.None, Jb_Dialog_Title03.Text(), content, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel),
                new(Common.Decision.Text(), () => onChosen(content.CurrentMusicId), isEnabled: false)]);
    }
}
