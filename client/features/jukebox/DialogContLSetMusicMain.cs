using Quorel.Ui.List;
using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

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

    public IReadOnlyList<int> Songs => m_songs;

    public void Init()
    {
        m_songs = AppBgmManager.Favourites;
        for (int i = 0; i < m_slot.Length; i++)
        {
            int slot = i;
            AppClickSoundEventClick.Get(m_slot[i].Object).Click += _ => MenuJukeboxDialogManager.InDialogMusicListScroll(song =>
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
            m_name[i].Text = MenuJukeboxDataManager.NameOf(m_songs[i]);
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

    public void Init(UIDialog dialog)
    {
        m_dialog = dialog;
        m_player = Object.Add<MenuJukeboxSoundManager>();
        m_player.IsPreview = true;
        m_list.OnStart(DialogContWMusicListItemMain.Path, MenuJukeboxDataManager.Songs(MenuJukeboxDataManager.FilterType.All, false),
            AppSceneMenuJukebox.TagName);
        // Until a song was pressed there is nothing to decide.
        dialog.button.Enable(Position.Right, false);
    }

    public void Press(int song) => MenuJukeboxDialogManager.InDialogMusicDownload(this, song, () =>
    {
        Chosen = song;
        m_player.Press(song);
        m_list.OnRefresh();
        m_dialog.button.Enable(Position.Right, true);
    });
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
        m_name.Text = MenuJukeboxDataManager.NameOf(song);
        m_lit.Active = DialogContWMusicListScrollMain.Instance!.Chosen == song;
        TouchEvents.Of(m_sleeve).Click = _ => DialogContWMusicListScrollMain.Instance!.Press(song);
    }

    public override void OutsideCallBack(int song) { }
}
