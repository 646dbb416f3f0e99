using Quorel.Features.Departures;

namespace Quorel.Features.Tutorial;

/// <summary>The first rehearsal has opened a show. On the first morning a light leads there, and never again.</summary>
public static class FirstShow
{
    const string Told = "FirstShow";

    /// <summary>Whoever has risen so far by himself needs no light.</summary>
    const int MostRank = 3;

    static bool IsDue => SysUser.TutorialClear && AppUser.Rank <= MostRank && AppSaveDataManager.GetInt(Told, 0) == 0 && SysUser.Instance.u_program_performance is { } shows
        && Array.Exists(shows, static show => show is { program_id: AppSceneActing.FirstProgram, showing_flag: 1 })
        && Array.TrueForAll(shows, static show => show is { performance_level: <= 1, performed_satisfy_point: 0 });

    public static bool IsLed => AppUser.Instance is { IsLedToShow: true };

    /// <summary>To be asked when home opens.</summary>
    public static void Look() => AppUser.Instance!.IsLedToShow = IsDue;

    /// <summary>The player has found it.</summary>
    public static void Arrive()
    {
        AppUser.Instance!.IsLedToShow = false;
        AppSaveDataManager.SetInt(Told, 1);
        AppSaveDataManager.Save();
    }
}
