using FilterType = Quorel.Features.Jukebox.MenuJukeboxDataManager.FilterType;

namespace Quorel.Features.Jukebox;

/// <summary>The jukebox: the record that plays, the favourites, and all songs.</summary>
public sealed class MenuJukeboxMain : GuidedPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Jukebox";
    const int GreetingCue = 6;

    [Authored] MenuJukeboxInfo m_info = null!;
    [Authored] MenuJukeboxList m_list = null!;

    public static MenuJukeboxMain Instance => GetOpenPage<MenuJukeboxMain>();

    /// <summary>Plays the song that the player has chosen, not only its chorus.</summary>
    public MenuJukeboxSoundManager Player { get; private set; } = null!;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Jb_Title01.Text(), Jb_Title01_FlowText01.Text(),
            Jb_Title01_FlowText02.Text(), Jb_Title01_FlowText03.Text());
        Show(Jb_ManagerText.Text());
        BeforeLeave = ReportSeenSongs;
        Player = Object.Add<MenuJukeboxSoundManager>();
        Player.SongStateChanged = () =>
        {
            m_info.ShowSong();
            m_list.Refresh();
        };
        m_list.Init();
        m_info.Init(Player, m_list.Refresh);
    }

    /// <summary>Stops the game's own music, so that only the jukebox plays, and greets the player.</summary>
    public void Greet()
    {
        AppBgmManager.Instance?.PlayStop();
        Say(GreetingCue);
    }

    /// <summary>
    /// Plays a song, or pauses the one that plays. Another song ends it, also when the new one has to be downloaded
    /// first.
    /// </summary>
    public void TogglePlay(int songId)
    {
        if (songId != Player.SongId) Player.Stop();
        MenuJukeboxDialogManager.InDialogMusicDownload(songId, () => Player.TogglePlay(songId));
    }

    /// <summary>Tells the server, when the player leaves the page, that he has seen the new songs.</summary>
    static void ReportSeenSongs(Action onReported)
    {
        int[] seenSongIds = MenuJukeboxDataManager.NewMusicIdList;
        if (seenSongIds.Length == 0) onReported();
        else SysRequestMusic.Read(seenSongIds, SysRequest.OnSuccess(onReported));
    }
}

/// <summary>The songs that the player has, all or of one kind.</summary>
public sealed class MenuJukeboxList : Component
{
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonCamScrollView m_songs = null!;
    [Authored] Label m_count = null!;

    FilterType m_filter;
    bool m_isLatestFirst;

    public void Init()
    {
        m_sort.SetDelegateMain(() => MenuJukeboxDialogManager.InDialogMusicFilter(m_filter, filter =>
        {
            m_filter = filter;
            SetMusicItem();
        }));
        m_sort.SetDelegateSub(arrow =>
        {
            m_isLatestFirst = arrow == CommonSortButtonSet.ArrowType.Down;
            SetMusicItem();
        });
        SetMusicItem();
    }

    public void Refresh() => m_songs.OnRefresh();

    void SetMusicItem()
    {
        m_songs.Fill(MenuJukeboxItemMain.Path,
            MenuJukeboxDataManager.Songs(m_filter, m_isLatestFirst), AppSceneMenuJukebox.TagName);
        m_sort.SetLabel(MenuJukeboxDialogManager.Label(m_filter));
        m_sort.SetArrow(m_isLatestFirst ? CommonSortButtonSet.ArrowType.Down : CommonSortButtonSet.ArrowType.Up);
        m_count.Text = $"{SysUser.Instance.u_music?.Length ?? 0}/{SysMaster.Instance.m_music?.Length ?? 0}";
    }
}

/// <summary>A song in the list.</summary>
public sealed class MenuJukeboxItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Jukebox_Item";

    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_about = null!, m_length = null!, m_mark = null!;
    [Authored] SceneObject m_lit = null!, m_heart = null!, m_new = null!;
    [Authored] Sprite m_audio = null!;
    [Authored] CommonButton m_play = null!;
    [Authored] TouchArea m_row = null!;

    public override void InsideCallBack(int songId)
    {
        var jukebox = MenuJukeboxMain.Instance;
        bool isPlaying = jukebox.Player.SongId == songId;
        m_img.Texture = AppSceneMenuJukebox.GetJacketTextue(songId);
        m_name.Text = MenuJukeboxDataManager.NameOf(songId);
        m_length.Text = MenuJukeboxDataManager.FormatTime(MenuJukeboxDataManager.LengthOf(songId));
        m_about.Text = (SysString.GetD_MusicSummary(SysMaster.GetMusicObject(songId)?.music_summary_id ?? 0) ?? "")
            .Replace('\n', ' ');
        m_name.ShrinkToFit();
        m_about.ShrinkToFit();
        m_lit.Active = isPlaying;
        int favouriteIndex = Array.IndexOf(AppBgmManager.Favourites, songId);
        m_heart.Active = favouriteIndex >= 0;
        m_mark.Text = $"{favouriteIndex + 1}";
        m_new.Active = MenuJukeboxDataManager.NewMusicIdList.Contains(songId);
        m_audio.Name = isPlaying && !jukebox.Player.IsPaused ? SpriteNames.PlayingButton : SpriteNames.SilentButton;
        m_play.SetDelegate(_ => jukebox.TogglePlay(songId));
        TouchEvents.Of(m_row).Click = _ => MenuJukeboxDialogManager.InDialogMusicInfo(songId);
    }
}

/// <summary>The content of a dialog with details about a song.</summary>
public sealed class DialogContWMusicInfoMain : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContW_MusicInfo";

    [Authored] Picture m_img = null!;
    [Authored] LongText m_text = null!;

    public void Init(int songId)
    {
        m_img.Texture = AppSceneMenuJukebox.GetJacketTextue(songId);
        m_text.Text = SysString.GetD_MusicDetail(SysMaster.GetMusicObject(songId)?.music_detail_id ?? 0) ?? "";
    }
}
