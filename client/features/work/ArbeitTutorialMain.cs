namespace Quorel.Features.Work;

/// <summary>The first shift of a new player: a hand shows where it starts, and it ends at home.</summary>
public sealed class ArbeitTutorialMain
{
    public const int TutorialId = (int)TutorialMainDef.ID.ArbeitMain_Navi,
        TutorialIdNext = (int)TutorialMainDef.ID.Mypage_Navi_1, AreaId = 1;

    public static bool IsTutorial() => SysRequestTutorial.GetMainTutorialID() == TutorialId;

    /// <summary>Those who were sent to work last.</summary>
    public static long[] GetCardNums() => [.. (SysUser.getWorkDeck() ?? []).Select(static card => card ?? 0)];

    public void onStart() =>
        TutorialMainManager.Instance?.InNavi(TutorialId,
            static () => TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.Arbeit, null));

    /// <summary>The shift has begun, and from here on the player is in the next step.</summary>
    public void OnWorkStart()
    {
        TutorialMainManager.Instance?.OffFilter();
        SysRequestTutorial.SetMainTutorialID(TutorialIdNext, null);
    }

    public void End() => AppSceneManager.Next(ScreenType.Mypage_Top);
}
