namespace Quorel.Features.Jukebox;

/// <summary>The record that plays, and below it the three songs for the home page.</summary>
public sealed class MenuJukeboxInfo : Component
{
    /// <summary>How fast the record turns, in degrees a second.</summary>
    const float TurnSpeed = 60;

    /// <summary>How far the record slides out of its sleeve while it plays.</summary>
    const float Out = 62, SlideDistance = Out;

    /// <summary>How fast the record slides out and back, in units a second.</summary>
    const float SlideSpeed = 200;

    [Authored] Label m_title = null!, m_time = null!;
    [Authored] Picture m_jacket = null!;
    [Authored] SceneObject m_record = null!;

    /// <summary>The bar that fills while the song plays.</summary>
    [Authored] Sprite m_progressBar = null!;
    [Authored] Picture[] m_favourite = [];
    [Authored] CommonButton m_btnFavourites = null!;

    MenuJukeboxSoundManager? m_player;
    float m_recordOffset;
    long m_shownSecond = -1;

    /// <param name="onChanged">Called when the player has chosen other favourites.</param>
    public void Init(MenuJukeboxSoundManager player, Action onChanged)
    {
        m_player = player;
        m_btnFavourites.SetDelegate(_ =>
        {
            player.Stop();
            MenuJukeboxDialogManager.InDialogSetMusic(() =>
            {
                ShowFavourites();
                onChanged();
            });
        });
        ShowSong();
        ShowFavourites();
    }

    /// <summary>Shows the song that plays. The last one stays on show when the music has ended.</summary>
    public void ShowSong()
    {
        m_shownSecond = -1; // so that the next frame shows the song's time anew
        if (m_player!.SongId == 0 && m_jacket.Texture != null) return;
        m_jacket.Texture = AppSceneMenuJukebox.GetJacketTextue(m_player.SongId);
        m_title.Text = m_player.SongId > 0
            ? MenuJukeboxDataManager.NameOf(m_player.SongId)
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
        bool isPlaying = m_player is { SongId: > 0, IsPaused: false };
        float targetOffset = isPlaying ? SlideDistance : 0;
        if (m_recordOffset != targetOffset)
        {
            m_recordOffset = m_recordOffset < targetOffset
                ? Math.Min(targetOffset, m_recordOffset + SlideSpeed * step)
                : Math.Max(targetOffset, m_recordOffset - SlideSpeed * step);
            m_record.Position = m_record.Position with { X = m_jacket.Object.Position.X + m_recordOffset };
        }
        if (isPlaying) m_record.RotationDegrees -= new Vector3(0, 0, TurnSpeed * step);
        var playedTime = m_player.Time;
        if ((long)playedTime.TotalSeconds == m_shownSecond) return;
        m_shownSecond = (long)playedTime.TotalSeconds;
        var length = MenuJukeboxDataManager.LengthOf(m_player.SongId);
        m_time.Text = m_player.SongId == 0
            ? ""
            : $"{MenuJukeboxDataManager.FormatTime(playedTime)} / {MenuJukeboxDataManager.FormatTime(length)}";
        m_progressBar.Filled = length > TimeSpan.Zero ? (float)(playedTime / length) : 0;
    }
}
