using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringJukebox.ID;

namespace Quorel.Features.Jukebox;

/// <summary>The jukebox: the record that plays, the favourites, and all songs.</summary>
public sealed class MenuJukeboxMain : SingletonComponent<MenuJukeboxMain>
{
    public const string Path = "Prefab/UI/Menu/Menu_Jukebox";

    /// <summary>What Hester says on this page.</summary>
    const int Cue = 6;

    [Authored] GuidedPage m_page = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_count = null!, m_title = null!, m_time = null!;
    [Authored] Picture m_jacket = null!;
    [Authored] SceneObject m_record = null!;
    [Authored] Sprite m_way = null!;
    [Authored] Picture[] m_favourite = [];
    [Authored] CommonButton m_btnFavourites = null!;

    /// <summary>How fast the record turns, in degrees, and how far it looks out of its sleeve.</summary>
    const float Turn = 60, Out = 62;

    MenuJukeboxDataManager.FilterType m_kind;
    bool m_latestFirst;
    float m_out;
    long m_second = -1;

    /// <summary>Plays whole songs.</summary>
    public MenuJukeboxSoundManager Player { get; private set; } = null!;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Jb_Title01), Text(Words.Jb_Title01_FlowText01), Text(Words.Jb_Title01_FlowText02),
            Text(Words.Jb_Title01_FlowText03));
        m_page.Show(Text(Words.Jb_ManagerText));
        m_page.Before = Report;
        Player = Object.Add<MenuJukeboxSoundManager>();
        Player.Changed = ShowPlayer;
        m_sort.SetDelegateMain(() => MenuJukeboxDialogManager.InDialogMusicFilter(m_kind, chosen =>
        {
            m_kind = chosen;
            Fill();
        }));
        m_sort.SetDelegateSub(arrow =>
        {
            m_latestFirst = arrow == CommonSortButtonSet.ArrowType.Down;
            Fill();
        });
        m_btnFavourites.SetDelegate(_ =>
        {
            Player.Stop();
            MenuJukeboxDialogManager.InDialogSetMusic(ShowFavourites);
        });
        Fill();
        ShowFavourites();
        ShowPlayer();
    }

    public void Start(Action then) => m_page.In(() =>
    {
        m_page.Say(Cue);
        then();
    });

    void Fill()
    {
        m_list.OnStart(MenuJukeboxItemMain.Path, MenuJukeboxDataManager.Songs(m_kind, m_latestFirst), AppSceneMenuJukebox.TagName);
        m_sort.SetLabel(MenuJukeboxDialogManager.Label(m_kind));
        m_sort.SetArrow(m_latestFirst ? CommonSortButtonSet.ArrowType.Down : CommonSortButtonSet.ArrowType.Up);
        m_count.Text = $"{SysUser.Instance.u_music?.Length ?? 0} / {SysMaster.Instance.m_music?.Length ?? 0}";
    }

    public void Press(int song) => MenuJukeboxDialogManager.InDialogMusicDownload(this, song, () => Player.Press(song));

    void ShowPlayer()
    {
        if (Player.Song > 0)
        {
            m_jacket.Texture = AppSceneMenuJukebox.GetJacketTextue(Player.Song);
            m_title.Text = MenuJukeboxDataManager.NameOf(Player.Song);
        }
        else if (m_jacket.Texture == null)
        {
            m_jacket.Texture = AppSceneMenuJukebox.GetJacketTextue(0);
            m_title.Text = "";
        }
        m_second = -1;
        m_list.OnRefresh();
    }

    void ShowFavourites()
    {
        int[] songs = AppBgmManager.Favourites;
        for (int i = 0; i < m_favourite.Length; i++) m_favourite[i].Texture = songs[i] > 0 ? AppSceneMenuJukebox.GetJacketTextue(songs[i]) : null;
        m_list.OnRefresh();
    }

    /// <summary>The record slides out of its sleeve and turns, and slides back at a pause.</summary>
    protected override void Tick(float step)
    {
        if (Player == null) return;
        bool plays = Player is { Song: > 0, IsPaused: false };
        float to = plays ? Out : 0;
        if (m_out != to)
        {
            m_out = m_out < to ? Math.Min(to, m_out + 200 * step) : Math.Max(to, m_out - 200 * step);
            m_record.Place = m_record.Place with { X = m_jacket.Object.Place.X + m_out };
        }
        if (plays) m_record.TurnDegrees -= new Vector3(0, 0, Turn * step);
        var time = Player.Time;
        if ((long)time.TotalSeconds == m_second) return;
        m_second = (long)time.TotalSeconds;
        var length = MenuJukeboxDataManager.LengthOf(Player.Song);
        m_time.Text = Player.Song == 0 ? "" : $"{MenuJukeboxDataManager.Clock(time)} / {MenuJukeboxDataManager.Clock(length)}";
        m_way.Filled = length > TimeSpan.Zero ? (float)(time / length) : 0;
    }

    static void Report(Action then)
    {
        int[] seen = [.. (SysUser.Instance.u_music ?? []).Where(static row => row.new_flag == 1).Select(static row => row.music_id)];
        if (seen.Length == 0) then();
        else SysRequestMusic.Read(seen, SysRequest.Then(then));
    }

    public static string Text(Words id) => SysString.GetJukebox(id) ?? "";
}

/// <summary>A song in the list.</summary>
public sealed class MenuJukeboxItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Jukebox_Item";

    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_about = null!, m_length = null!;
    [Authored] SceneObject m_lit = null!, m_heart = null!, m_new = null!;
    [Authored] Sprite m_audio = null!;
    [Authored] CommonButton m_play = null!;
    [Authored] TouchArea m_row = null!;

    public override void InsideCallBack(int song)
    {
        var main = MenuJukeboxMain.Instance!;
        bool plays = main.Player.Song == song;
        m_img.Texture = AppSceneMenuJukebox.GetJacketTextue(song);
        (m_name.Text, m_length.Text) = (MenuJukeboxDataManager.NameOf(song), MenuJukeboxDataManager.Clock(MenuJukeboxDataManager.LengthOf(song)));
        m_about.Text = (SysString.GetD_MusicSummary(SysMaster.GetMusicObject(song)?.music_summary_id ?? 0) ?? "").Replace('\n', ' ');
        m_name.Shrink();
        m_about.Shrink();
        m_lit.Active = plays;
        m_heart.Active = AppBgmManager.Favourites.Contains(song);
        m_new.Active = SysUser.Instance.u_music?.FirstOrDefault(row => row.music_id == song)?.new_flag == 1;
        m_audio.Name = plays && !main.Player.IsPaused ? "Mn_BtnAudio_1" : "Mn_BtnAudio_0";
        m_play.SetDelegate(_ => main.Press(song));
        TouchEvents.Of(m_row).Click = _ => MenuJukeboxDialogManager.InDialogMusicInfo(song);
    }

    public override void OutsideCallBack(int song) { }
}

/// <summary>What there is to say about a song.</summary>
public sealed class DialogContWMusicInfoMain : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContW_MusicInfo";

    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_about = null!;
    [Authored] LongText m_text = null!;

    public void Init(int song)
    {
        var music = SysMaster.GetMusicObject(song);
        m_img.Texture = AppSceneMenuJukebox.GetJacketTextue(song);
        m_name.Text = MenuJukeboxDataManager.NameOf(song);
        m_about.Text = SysString.GetD_MusicSummary(music?.music_summary_id ?? 0) ?? "";
        m_text.Text = SysString.GetD_MusicDetail(music?.music_detail_id ?? 0) ?? "";
    }
}
