namespace Quorel.Features.Jukebox;

/// <summary>The content of a dialog that chooses three songs for the home page. Nothing is saved before OK.</summary>
public sealed class DialogContLSetMusicMain : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContL_SetMusic";

    [Authored] Picture[] m_jacket = [];
    [Authored] Label[] m_name = [];
    [Authored] TouchArea[] m_slot = [];
    [Authored] CommonButton m_reset = null!;

    /// <summary>The songs as they are chosen in the dialog; 0 for a free place.</summary>
    public int[] FavoriteList { get; private set; } = [];

    public void Init()
    {
        FavoriteList = AppBgmManager.Favourites;
        for (int i = 0; i < m_slot.Length; i++)
        {
            int slot = i; // i changes before the player taps
            AppClickSoundEventClick.Get(m_slot[i].Object).Click += _ =>
                MenuJukeboxDialogManager.InDialogMusicListScroll(FavoriteList, song =>
                {
                    FavoriteList[slot] = song;
                    Show();
                });
        }
        m_reset.SetDelegate(_ =>
        {
            FavoriteList = new int[m_slot.Length];
            Show();
        });
        Show();
    }

    void Show()
    {
        for (int i = 0; i < m_slot.Length; i++)
        {
            m_jacket[i].Texture = FavoriteList[i] > 0 ? AppSceneMenuJukebox.GetJacketTextue(FavoriteList[i]) : null;
            m_name[i].Text = MenuJukeboxDataManager.NameOf(FavoriteList[i]);
        }
    }
}

/// <summary>The content of a dialog that chooses a song by its sleeve. A tap on a sleeve plays the chorus.</summary>
public sealed class DialogContWMusicListScrollMain : SingletonComponent<DialogContWMusicListScrollMain>
{
    public const string Path = "Prefab/UI/Menu/DialogContW_MusicList_Scroll";

    [Authored] CommonCamScrollView m_list = null!;

    const int NoSong = 0;
    MenuJukeboxSoundManager m_player = null!;

    public int CurrentMusicId { get; private set; }

    /// <summary>The songs that are favourites already.</summary>
    public int[] FavoriteList { get; private set; } = [];

    public void Init(int[] favourites)
    {
        FavoriteList = favourites;
        m_player = Object.Add<MenuJukeboxSoundManager>();
        m_player.IsPreview = true;
        m_list.Fill(DialogContWMusicListItemMain.Path,
            MenuJukeboxDataManager.Songs(MenuJukeboxDataManager.FilterType.All, isLatestFirst: false),
            AppSceneMenuJukebox.TagName);
    }

    /// <summary>Stops the song that plays, and plays and chooses another one, as soon as its files are there.</summary>
    public void PreviewSong(int songId)
    {
        if (songId == m_player.SongId) return;
        m_player.Stop();
        ChooseSong(NoSong);
        MenuJukeboxDialogManager.InDialogMusicDownload(songId, () =>
        {
            m_player.TogglePlay(songId);
            ChooseSong(songId);
        });
    }

    void ChooseSong(int songId)
    {
        CurrentMusicId = songId;
        m_list.OnRefresh();
        UIDialog.Of(this).button.EnableRight(songId != NoSong); // the button that takes the song
    }
}

/// <summary>A song's sleeve in the dialog.</summary>
public sealed class DialogContWMusicListItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/DialogContW_MusicList_Item";

    [Authored] Picture m_img = null!;
    [Authored] SceneObject m_lit = null!, m_heart = null!;
    [Authored] Label m_name = null!, m_mark = null!;
    [Authored] TouchArea m_sleeve = null!;

    public override void InsideCallBack(int songId)
    {
        m_img.Texture = AppSceneMenuJukebox.GetJacketTextue(songId);
        m_name.Text = MenuJukeboxDataManager.NameOf(songId);
        var songList = DialogContWMusicListScrollMain.Instance!;
        m_lit.Active = songList.CurrentMusicId == songId;
        int slot = Array.IndexOf(songList.FavoriteList, songId);
        m_heart.Active = slot >= 0;
        m_mark.Text = $"{slot + 1}";
        TouchEvents.Of(m_sleeve).Click = _ => songList.PreviewSong(songId);
    }
}
