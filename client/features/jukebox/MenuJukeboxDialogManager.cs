using FilterType = Quorel.Features.Jukebox.MenuJukeboxDataManager.FilterType;
using Words = Quorel.Text.FixedStringAppStringJukebox.ID;

namespace Quorel.Features.Jukebox;

/// <summary>What the jukebox asks and tells.</summary>
public static class MenuJukeboxDialogManager
{
    const string Tag = AppSceneMenuJukebox.TagName;

    public static string Label(FilterType type) =>
        type switch { FilterType.Vocal => Words.Jb_Vocal.Text(), FilterType.Bgm => Words.Jb_BGM.Text(), _ => SysString.All ?? "" };

    public static void InDialogMusicFilter(FilterType lit, Action<FilterType> chosen)
    {
        var types = new UIDialogFilterScroll.State.Item(Words.Jb_Dialog_Title05.Text(), 1, false, false,
            [.. Enum.GetValues<FilterType>().Select(static type => new UIDialogFilterScroll.State.Item.Button(type, Label(type)))]);
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Words.Jb_Dialog_Title05.Text(), new(types), picked =>
            chosen(picked.OfType<FilterType>().FirstOrDefault()), App.UI.Front, Tag);
        dialog.SetEnumList([lit]);
        dialog.InOnce();
    }

    /// <summary>A song that isn't there yet is fetched after a question, and then plays.</summary>
    public static void InDialogMusicDownload(Component owner, int song, Action play)
    {
        if (MenuJukeboxSoundManager.IsThere(song))
        {
            play();
            return;
        }
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Ne_Po(UIDialog.Icon.None, Words.Jb_Dialog_Title04.Text(),
            Words.Jb_Dialog_Text01.Text(MenuJukeboxDataManager.NameOf(song)),
            SysString.Cancel, _ => dialog.Out(), SysString.OK, _ =>
                SysDownload.Then(owner, Tag, AppBgmManager.GetDownloadPath(song), () => dialog.Out(_ => play()), () => dialog.Out()), App.UI.Overlay, Tag);
        dialog.InOnce();
    }

    public static void InDialogMusicInfo(int song)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.None, Words.Jb_Dialog_Title01.Text(), DialogContWMusicInfoMain.Path,
            UIDialog.Button.S_Mi, SysString.Close, _ => dialog.Out(), App.UI.Front, Tag);
        dialog.ui!.First<DialogContWMusicInfoMain>()!.Init(song);
        dialog.InOnce();
    }

    /// <param name="kept">When the player has accepted his choice.</param>
    public static void InDialogSetMusic(Action kept)
    {
        UIDialog dialog = null!;
        DialogContLSetMusicMain favourites = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.None, Words.Jb_Dialog_Title02.Text(), DialogContLSetMusicMain.Path,
            UIDialog.Button.S_Ne_Po,
            SysString.Cancel, _ => dialog.Out(), SysString.OK, _ =>
            {
                MenuJukeboxDataManager.SetLocalData(favourites.FavoriteList);
                dialog.Out(_ => kept());
            }, App.UI.Front, Tag);
        favourites = dialog.ui!.First<DialogContLSetMusicMain>()!;
        favourites.Init();
        dialog.InOnce();
    }

    /// <param name="favourites">Songs that have a place already.</param>
    public static void InDialogMusicListScroll(int[] favourites, Action<int> chosen)
    {
        UIDialog dialog = null!;
        DialogContWMusicListScrollMain choice = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.None, Words.Jb_Dialog_Title03.Text(), DialogContWMusicListScrollMain.Path,
            UIDialog.Button.S_Ne_Po,
            SysString.Cancel, _ => dialog.Out(), Common.Decision.Text(), _ =>
                dialog.Out(_ => chosen(choice.CurrentMusicId)), App.UI.Fore, Tag);
        choice = dialog.ui!.First<DialogContWMusicListScrollMain>()!;
        choice.Init(dialog, favourites);
        dialog.InOnce();
    }
}
