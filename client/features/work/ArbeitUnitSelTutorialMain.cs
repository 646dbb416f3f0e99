using Cursor = Quorel.Features.Tutorial.TutorialMainDef.CursorType;
using Step = Quorel.Features.Tutorial.TutorialMainDef.ID;

namespace Quorel.Features.Work;

/// <summary>Leads a new player to the first shift, or shows the page to a player on a tour.</summary>
public sealed class ArbeitUnitSelTutorialMain(ArbeitUnitSelMain main)
{
    public enum TutorialType { New, Review }

    public const int TutorialId = (int)Step.ArbeitUnitSel_Navi, TutorialIdNext = ArbeitTutorialMain.TutorialId;

    public static bool IsTutorial() => SysRequestTutorial.GetMainTutorialID() == TutorialId;

    public void onStart(TutorialType type)
    {
        main.AddBtnStartEvent(type == TutorialType.New ? GoToWork : static () => { });
        main.UIIn(type == TutorialType.New ? GuideNewPlayer : EndTourForReturnedPlayer);
    }

    static void GuideNewPlayer()
    {
        AppUICollider.UnblockTouches();
        TutorialMainManager.Instance?.InNavi(TutorialId,
            static () => TutorialMainManager.Instance?.InCursor(Cursor.ArbeitStart));
    }

    void GoToWork() => main.GoToWork(static () =>
    {
        TutorialMainManager.Instance?.OffFilter();
        SysRequestTutorial.SetMainTutorialID(TutorialIdNext, callback: null);
    });

    /// <summary>Shows the page as the last stop of a tour, which ends on the home page.</summary>
    void EndTourForReturnedPlayer() => TutorialMainManager.Instance?.InCursor(Cursor.ArbeitMember, () =>
    {
        AppUICollider.UnblockTouches();
        TutorialMainManager.Instance?.OffCursor();
        TutorialMainManager.Instance?.InNavi(Step.Review_Arbeit_1, () =>
        {
            AppUser.Instance!.IsOnGuidedTour = false;
            TutorialMainManager.Instance?.OffFilter();
            main.UIOut(static () => AppSceneManager.Next(ScreenType.Mypage_Top));
        });
    });
}
