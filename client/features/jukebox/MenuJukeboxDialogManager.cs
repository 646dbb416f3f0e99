using FilterType = Quorel.Features.Jukebox.MenuJukeboxDataManager.FilterType;

namespace Quorel.Features.Jukebox;

/// <summary>The dialogs of the jukebox.</summary>
public static class MenuJukeboxDialogManager
{
    static Tag Tag => AppSceneMenuJukebox.TagName;

    public static string Label(FilterType type) => type switch
    {
        FilterType.Vocal => Jb_Vocal.Text(),
        FilterType.Bgm => Jb_BGM.Text(),
        _ => SysString.All ?? ""
    };

    public static void InDialogMusicFilter(FilterType lit, Action<FilterType> chosen)
    {
        var types = new UIDialogFilterScroll.State.Item(Jb_Dialog_Title05.Text(), 1, false, false,
            [.. ((FilterType[])[FilterType.Vocal, FilterType.Bgm, FilterType.All])
                .Select(static type => new UIDialogFilterScroll.State.Item.Button(type, Label(type)))]);
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Jb_Dialog_Title05.Text(),
            new(types), picked => chosen(picked.OfType<FilterType>().FirstOrDefault()), App.UI.Front, Tag);
        dialog.SetEnumList([lit]);
        dialog.InOnce();
    }

    /// <summary>
    /// Calls <c>play</c> if the song's files are there; otherwise asks the player first, and downloads them.
    /// </summary>
    public static void InDialogMusicDownload(int song, Action play)
    {
        if (MenuJukeboxSoundManager.IsThere(song))
        {
            play();
            return;
        }
        UIDialogManager.Ask(UIDialog.Icon.None, Jb_Dialog_Title04.Text(),
            Jb_Dialog_Text01.Text(MenuJukeboxDataManager.NameOf(song)), new(SysString.Cancel),
            new(SysString.OK,
                dialog => SysDownload.Then(dialog, Tag, AppBgmManager.GetDownloadPath(song),
                    () => dialog.Out(_ => play()), () => dialog.Out())), Tag, App.UI.Overlay);
    }

    public static void InDialogMusicInfo(int song)
    {
        var info = UIDialogManager.Content<DialogContWMusicInfoMain>(DialogContWMusicInfoMain.Path, Tag);
        info.Init(song);
        UIDialogManager.Tell(UIDialog.Icon.None, Jb_Dialog_Title01.Text(), info);
    }

    /// <param name="kept">Called when the player has accepted his choice.</param>
    public static void InDialogSetMusic(Action kept)
    {
        var favourites = UIDialogManager.Content<DialogContLSetMusicMain>(DialogContLSetMusicMain.Path, Tag);
        favourites.Init();
        UIDialogManager.Open(UIDialog.Icon.None, Jb_Dialog_Title02.Text(), favourites, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, () =>
            {
                MenuJukeboxDataManager.SetLocalData(favourites.FavoriteList);
                kept();
            })]);
    }

    /// <param name="favourites">The songs that are favourites already.</param>
    public static void InDialogMusicListScroll(int[] favourites, Action<int> chosen)
    {
        var choice = UIDialogManager.Content<DialogContWMusicListScrollMain>(DialogContWMusicListScrollMain.Path, Tag,
            App.UI.Fore);
        choice.Init(favourites);
        // Until a song was pressed there is nothing to decide.
        UIDialogManager.Open(UIDialog.Icon.None, Jb_Dialog_Title03.Text(), choice, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(Common.Decision.Text(), () => chosen(choice.CurrentMusicId), awake: false)]);
    }
}
