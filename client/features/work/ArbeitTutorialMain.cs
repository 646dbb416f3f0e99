namespace Quorel.Features.Work;

/// <summary>The first shift of a new player. A hand points at the targets, and the home page follows.</summary>
public sealed class ArbeitTutorialMain
{
    public const int TutorialId = (int)TutorialMainDef.ID.ArbeitMain_Navi,
        TutorialIdNext = (int)TutorialMainDef.ID.Mypage_Navi_1, AreaId = 1;

    /// <summary>The distance from the target to the hand, whose fingertip then lies on the target.</summary>
    static readonly Vector3 s_handOffset = new(0, 52, 0);

    SceneObject? m_target;

    public static bool IsTutorial() => SysRequestTutorial.GetMainTutorialID() == TutorialId;

    /// <summary>The numbers of the cards that were sent to work last.</summary>
    public static long[] GetCardNums() => [.. (SysUser.getWorkDeck() ?? []).Select(static card => card ?? 0)];

    public void onStart() =>
        TutorialMainManager.Instance?.InNavi(TutorialId,
            static () => TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.Arbeit));

    /// <summary>Moves the player on to the tutorial's next step, as the shift has begun.</summary>
    public void OnWorkStart()
    {
        TutorialMainManager.Instance?.OffFilter();
        SysRequestTutorial.SetMainTutorialID(TutorialIdNext, callback: null);
    }

    /// <summary>Lets a hand follow a flying target until the player has hit one.</summary>
    public void PointAtTarget(SceneObject hand, ArbeitInGame game)
    {
        if (m_target is not { Active: true }) m_target = game.NewestTarget;
        hand.Active = !game.HasHit && m_target is { Active: true };
        if (hand.Active) hand.Position = m_target!.Position + s_handOffset;
    }

    public void End() => AppSceneManager.Next(ScreenType.Mypage_Top);
}
