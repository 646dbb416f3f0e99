namespace Quorel.Features.Jukebox;

/// <summary>The record that plays, and below it the three songs for the home page.</summary>
public sealed class MenuJukeboxInfo : Component
{
    /// <summary>
    /// How fast the record turns, in degrees, how far it looks out of its sleeve, and how fast it comes out.
    /// </summary>
    const float Turn = 60, Out = 62, Slide = 200;

    [Authored] Label m_title = null!, m_time = null!;
    [Authored] Picture m_jacket = null!;
    [Authored] SceneObject m_record = null!;
    [Authored] Sprite m_way = null!;
    [Authored] Picture[] m_favourite = [];
    [Authored] CommonButton m_btnFavourites = null!;

    MenuJukeboxSoundManager? m_player;
    float m_out;
    long m_second = -1;

    /// <param name="changed">Called when the player has chosen other favourites.</param>
    public void Init(MenuJukeboxSoundManager player, Action changed)
    {
        m_player = player;
        m_btnFavourites.SetDelegate(_ =>
        {
            player.Stop();
            MenuJukeboxDialogManager.InDialogSetMusic(() =>
            {
                ShowFavourites();
                changed();
            });
        });
        ShowSong();
        ShowFavourites();
    }

    /// <summary>Shows the song that plays. The last one stays on show when the music has ended.</summary>
    public void ShowSong()
    {
        m_second = -1;
        if (m_player!.Song == 0 && m_jacket.Texture != null) return;
        m_jacket.Texture = AppSceneMenuJukebox.GetJacketTextue(m_player.Song);
        m_title.Text = m_player.Song > 0
            ? MenuJukeboxDataManager.NameOf(m_player.Song)
            : Jb_Silence.Text();
    }

    void ShowFavourites()
    {
        int[] songs = AppBgmManager.Favourites;
        for (int i = 0; i < m_favourite.Length; i++)
            m_favourite[i].Texture = songs[i] > 0 ? AppSceneMenuJukebox.GetJacketTextue(songs[i]) : null;
    }

    /// <summary>The record slides out of its sleeve and turns, and slides back at a pause.</summary>
    protected override void Tick(float step)
    {
        if (m_player == null) return;
        bool plays = m_player is { Song: > 0, IsPaused: false };
        float to = plays ? Out : 0;
        if (m_out != to)
        {
            m_out = m_out < to ? Math.Min(to, m_out + Slide * step) : Math.Max(to, m_out - Slide * step);
            m_record.Place = m_record.Place with { X = m_jacket.Object.Place.X + m_out };
        }
        if (plays) m_record.TurnDegrees -= new Vector3(0, 0, Turn * step);
        var time = m_player.Time;
        if ((long)time.TotalSeconds == m_second) return;
        m_second = (long)time.TotalSeconds;
        var length = MenuJukeboxDataManager.LengthOf(m_player.Song);
        m_time.Text = m_player.Song == 0
            ? ""
            : $"{MenuJukeboxDataManager.Clock(time)} / {MenuJukeboxDataManager.Clock(length)}";
        m_way.Filled = length > TimeSpan.Zero ? (float)(time / length) : 0;
    }
}
