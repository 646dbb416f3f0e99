using Quorel.Ui.List;
using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;
using Words = Quorel.Text.FixedStringAppStringJukebox.ID;

namespace Quorel.Features.Jukebox;

/// <summary>Three songs for the home page. Nothing counts before OK.</summary>
public sealed class DialogContLSetMusicMain : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContL_SetMusic";

    [Authored] Picture[] m_jacket = [];
    [Authored] Label[] m_name = [];
    [Authored] TouchArea[] m_slot = [];
    [Authored] CommonButton m_reset = null!;

    int[] m_songs = [];

    public static void Open(Action kept)
    {
        UIDialog dialog = null!;
        DialogContLSetMusicMain favourites = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.None, MenuJukeboxMain.Text(Words.Jb_Dialog_Title02), Path, UIDialog.Button.S_Ne_Po,
            SysString.Cancel, _ => dialog.Out(), SysString.OK, _ =>
            {
                AppSceneMenuJukebox.Keep(favourites.m_songs);
                dialog.Out(_ => kept());
            }, App.UI.Front, AppSceneMenuJukebox.TagName);
        favourites = dialog.ui!.First<DialogContLSetMusicMain>()!;
        favourites.m_songs = AppBgmManager.Favourites;
        favourites.Init();
        dialog.InOnce();
    }

    void Init()
    {
        for (int i = 0; i < m_slot.Length; i++)
        {
            int slot = i;
            AppClickSoundEventClick.Get(m_slot[i].Object).Click += _ => DialogContWMusicListScrollMain.Open(song =>
            {
                m_songs[slot] = song;
                Show();
            });
        }
        m_reset.SetDelegate(_ =>
        {
            m_songs = new int[m_slot.Length];
            Show();
        });
        Show();
    }

    void Show()
    {
        for (int i = 0; i < m_slot.Length; i++)
        {
            m_jacket[i].Texture = m_songs[i] > 0 ? AppSceneMenuJukebox.GetJacketTextue(m_songs[i]) : null;
            m_name[i].Text = MenuJukeboxMain.NameOf(m_songs[i]);
        }
    }
}

/// <summary>All songs by their sleeves. A pressed one plays its chorus.</summary>
public sealed class DialogContWMusicListScrollMain : SingletonComponent<DialogContWMusicListScrollMain>
{
    public const string Path = "Prefab/UI/Menu/DialogContW_MusicList_Scroll";

    [Authored] CommonCamScrollView m_list = null!;

    UIDialog m_dialog = null!;
    MenuJukeboxSoundManager m_player = null!;

    public int Chosen { get; private set; }

    public static void Open(Action<int> chosen)
    {
        UIDialog dialog = null!;
        DialogContWMusicListScrollMain choice = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.None, MenuJukeboxMain.Text(Words.Jb_Dialog_Title03), Path, UIDialog.Button.S_Ne_Po,
            SysString.Cancel, _ => dialog.Out(), SysString.GetCommon(FixedStringAppStringCmn.ID.Decision), _ => dialog.Out(_ => chosen(choice.Chosen)), App.UI.Fore, AppSceneMenuJukebox.TagName);
        choice = dialog.ui!.First<DialogContWMusicListScrollMain>()!;
        choice.m_dialog = dialog;
        choice.m_player = choice.Object.Add<MenuJukeboxSoundManager>();
        choice.m_player.IsPreview = true;
        choice.m_list.OnStart(DialogContWMusicListItemMain.Path, [.. (SysUser.Instance.u_music ?? []).Select(static row => row.music_id)], AppSceneMenuJukebox.TagName);
        // Until a song was pressed there is nothing to decide.
        dialog.button.Enable(Position.Right, false);
        dialog.InOnce();
    }

    public void Press(int song) => MenuJukeboxMain.Ready(this, song, () =>
    {
        Chosen = song;
        m_player.Press(song);
        m_list.OnRefresh();
        m_dialog.button.Enable(Position.Right, true);
    }, null);
}

/// <summary>One sleeve.</summary>
public sealed class DialogContWMusicListItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/DialogContW_MusicList_Item";

    [Authored] Picture m_img = null!;
    [Authored] SceneObject m_lit = null!;
    [Authored] Label m_name = null!;
    [Authored] TouchArea m_sleeve = null!;

    public override void InsideCallBack(int song)
    {
        m_img.Texture = AppSceneMenuJukebox.GetJacketTextue(song);
        m_name.Text = MenuJukeboxMain.NameOf(song);
        m_lit.Active = DialogContWMusicListScrollMain.Instance!.Chosen == song;
        TouchEvents.Of(m_sleeve).Click = _ => DialogContWMusicListScrollMain.Instance!.Press(song);
    }

    public override void OutsideCallBack(int song) { }
}
