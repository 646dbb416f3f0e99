using Quorel.Features.Departures;

namespace Quorel.Features.Tutorial;

/// <summary>
/// Leads a new player to the first show, which the first rehearsal has opened: the next button to press is lit, from
/// the home page to the end of the casting. This happens only once.
/// </summary>
public static class FirstShow
{
    /// <summary>The highest rank at which a player is still led to the first show.</summary>
    const int MaxRank = 3;

    static string DoneKey => SysUser.PlayerSettingKey("FirstShow");

    public static bool IsGuidanceDue =>
        SysUser.TutorialClear && AppUser.Instance is { IsOnGuidedTour: false } && AppUser.Rank <= MaxRank
            && AppSaveDataManager.GetInt(DoneKey, 0) == 0
            && ActingUtil.IsOpen(ActingUtil.GetPopType(AppSceneActing.FirstProgram))
            && SysUser.Instance.u_program_performance is { } shows
            && Array.TrueForAll(shows, static show => show is { performance_level: <= 1, performed_satisfy_point: 0 });

    public static bool IsGuiding => AppUser.Instance is { IsLedToShow: true };

    /// <summary>Points at the footer's button that leads to the plays, if the player hasn't seen a show yet.</summary>
    public static void Begin()
    {
        AppUser.Instance!.IsLedToShow = IsGuidanceDue;
        PointAt(TutorialMainDef.CursorType.FooterActing);
    }

    /// <summary>Points at the next step if the player is being led to the first show.</summary>
    public static void PointAt(TutorialMainDef.CursorType target)
    {
        if (IsGuiding) TutorialMainManager.Instance?.InCursor(target);
    }

    /// <summary>Ends the lighting of a button when the player has pressed it.</summary>
    public static void HidePointer()
    {
        if (IsGuiding) TutorialMainManager.Instance?.OffFilter();
    }

    /// <summary>Ends the guidance for good, because the player has found the show or gone elsewhere.</summary>
    public static void Finish()
    {
        if (!IsGuiding) return;
        AppUser.Instance!.IsLedToShow = false;
        AppSaveDataManager.SetInt(DoneKey, 1);
        AppSaveDataManager.Save();
    }
}
