namespace Quorel.Features.Jukebox;

/// <summary>The player's songs, and the three that he keeps for the home page.</summary>
public static class MenuJukeboxDataManager
{
    /// <summary>The kinds of songs, with the numbers of the tables.</summary>
    public enum FilterType { All, Vocal, Bgm }

    public static string NameOf(int songId) =>
        SysMaster.GetMusicObject(songId) is { } music ? SysString.GetD_Music(music.music_name_id) ?? "" : "";
    public static TimeSpan LengthOf(int songId) =>
        TimeSpan.FromSeconds(SysMaster.GetMusicObject(songId)?.music_seconds ?? 0);
    public static string FormatTime(TimeSpan time) => $"{time.Minutes:00}:{time.Seconds:00}";

    /// <summary>Returns the player's songs in the order in which he received them, or the latest first.</summary>
    public static List<int> Songs(FilterType type, bool isLatestFirst)
    {
        List<int> songs = [.. (SysUser.Instance.u_music ?? []).Select(static row => row.music_id)
            .Where(song => type == FilterType.All || SysMaster.GetMusicObject(song)?.music_type == (int)type)];
        if (isLatestFirst) songs.Reverse();
        return songs;
    }

    /// <summary>Forgets favourites that the player doesn't own any more.</summary>
    public static void ConsistencyJukeBoxSaveData()
    {
        int[] favourites = AppBgmManager.Favourites;
        if (favourites.All(static song => song <= 0 || IsOwned(song))) return;
        SetLocalData([.. favourites.Select(static song => song > 0 && !IsOwned(song) ? 0 : song)]);
    }

    /// <summary>The songs that the player hasn't looked at yet.</summary>
    public static int[] NewMusicIdList =>
        [.. (SysUser.Instance.u_music ?? []).Where(static row => row.new_flag == 1).Select(static row => row.music_id)];

    public static bool IsOwned(int songId) => SysUser.Instance.u_music?.Any(row => row.music_id == songId) == true;

    /// <summary>Saves the three favourites. The home page begins with the first one again.</summary>
    public static void SetLocalData(IReadOnlyList<int> songs)
    {
        string[] keys = [SysOption.localKeyJukebox1, SysOption.localKeyJukebox2, SysOption.localKeyJukebox3];
        for (int i = 0; i < keys.Length; i++) AppSaveDataManager.SetInt(keys[i], songs[i]);
        AppSaveDataManager.Save();
        AppBgmManager.Instance?.ResetJukeboxPlayNumter();
    }
}
