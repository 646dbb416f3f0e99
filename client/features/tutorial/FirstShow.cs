using Quorel.Features.Departures;

namespace Quorel.Features.Tutorial;

/// <summary>
/// The first rehearsal has opened a show. When home has told its first news a light leads there and through its
/// casting, and never again.
/// </summary>
public static class FirstShow
{
    /// <summary>Whoever has risen so far by himself needs no light.</summary>
    const int MostRank = 3;

    static string Told => SysUser.OwnKey("FirstShow");

    public static bool IsDue =>
        SysUser.TutorialClear && AppUser.Instance is { IsReview: false } && AppUser.Rank <= MostRank
            && AppSaveDataManager.GetInt(Told, 0) == 0
            && ActingUtil.IsOpen(ActingUtil.GetPopType(AppSceneActing.FirstProgram))
            && SysUser.Instance.u_program_performance is { } shows
            && Array.TrueForAll(shows, static show => show is { performance_level: <= 1, performed_satisfy_point: 0 });

    public static bool IsLed => AppUser.Instance is { IsLedToShow: true };

    /// <summary>Points at Departures, for whoever hasn't seen a show.</summary>
    public static void Begin()
    {
        AppUser.Instance!.IsLedToShow = IsDue;
        Light(TutorialMainDef.CursorType.FooterActing);
    }

    /// <summary>Points at the next step, for whoever is led.</summary>
    public static void Light(TutorialMainDef.CursorType at)
    {
        if (IsLed) TutorialMainManager.Instance?.InCursor(at, null);
    }

    /// <summary>The step is taken.</summary>
    public static void Unlight()
    {
        if (IsLed) TutorialMainManager.Instance?.OffFilter();
    }

    /// <summary>The player has found it, or something better.</summary>
    public static void Arrive()
    {
        if (!IsLed) return;
        AppUser.Instance!.IsLedToShow = false;
        AppSaveDataManager.SetInt(Told, 1);
        AppSaveDataManager.Save();
    }
}
