using Cursor = Quorel.Features.Tutorial.TutorialMainDef.CursorType;
using Guide = Quorel.Features.Tutorial.TutorialSubDef.ScreenType;
using Step = Quorel.Features.Tutorial.TutorialMainDef.ID;

namespace Quorel.Features.Departures;

// Leads new players over the board: before and after their first lesson, and again on the tour at the end of the
// tutorial.
public sealed partial class AppSceneActing
{
    public const int FirstProgram = 1, FirstLesson = 100;

    /// <summary>The things that the tour points at, and what is said about them.</summary>
    static readonly (Cursor Target, Step Explanation)[] s_tour = [(Cursor.ActingLessonPrep, Step.Review_Acting_2),
        (Cursor.ActingDigestPrep, Step.Review_Acting_3), (Cursor.ActingShowPrep, Step.Review_Acting_4)];

    static Step CurrentStep => (Step)SysRequestTutorial.GetMainTutorialID();
    static bool IsAfterFirstLesson => CurrentStep is Step.Acting_Navi_After or Step.Acting_Navi_Growth;
    static bool IsReview => AppUser.Instance is { IsOnGuidedTour: true };
    static bool IsOnGuidedTour => IsReview; // after months away

    /// <summary>Whether the tutorial, a tour or the first show tells the player what to tap next.</summary>
    static bool IsPlayerLed => !SysUser.TutorialClear || IsOnGuidedTour || FirstShow.IsGuiding;

    static IEnumerable<Guide> GuidesDue
    {
        get
        {
            if (CurrentStep == Step.Acting_Navi_After) yield return Guide.Main_Tutorial_Acting_TOP;
            foreach (var guide in (Guide[])[Guide.Acting_Top, Guide.Acting_Week])
                if (SysRequestTutorial.IsHelpUnseen((int)guide)) yield return guide;
        }
    }

    /// <summary>
    /// Explains a tab of the board when a player who has finished the tutorial first finds plays there.
    /// </summary>
    public void ExplainTab(ActingUtil.TabType tab)
    {
        var guide = tab == ActingUtil.TabType.Main ? Guide.Acting_Top : Guide.Acting_Week;
        if (!IsPlayerLed && tab != ActingUtil.TabType.Event && ActingUtil.GetProgramIds(tab).Count > 0
            && SysRequestTutorial.IsHelpUnseen((int)guide) && m_guides.TryGetValue(
                guide, out var pages)) pages.In(
                finishDel: null, reportsAsSeen: true);
    }

    /// <summary>Called when the board shows all plays: points at them during the tutorial.</summary>
    public void LeadToPlay()
    {
        if (CurrentStep == Step.Acting_Navi_Before) Say(Step.Acting_Navi_Before, PointAtPlay);
        else if (IsOnGuidedTour) Say(Step.Review_Acting_1, PointAtPlay);

        void PointAtPlay()
        {
            // The tutorial allows only the play in the middle; on the later tour the player may turn the wheel.
            if (!IsOnGuidedTour) m_actingMain.DisableScrollView_ActSelect();
            TutorialMainManager.Instance?.InCursor(Cursor.ActingActList);
        }
    }

    /// <summary>Called when a play's page is shown: goes on with the tutorial there.</summary>
    public void LeadThroughPlay()
    {
        switch (CurrentStep)
        {
            case Step.Acting_Navi_Before:
                m_actingMain.DisableScrollView_ModeSelect();
                TutorialMainManager.Instance?.OnCursor(Cursor.ActingLessonList);
                break;
            case Step.Acting_Navi_After:
                Say(CurrentStep, () =>
                {
                    TutorialMainManager.Instance?.OffCursor();
                    if (m_guides.TryGetValue(Guide.Main_Tutorial_Acting_TOP, out var pages))
                        pages.In(FinishGrowthStep, reportsAsSeen: true);
                    else FinishGrowthStep();
                });
                break;
            case Step.Acting_Navi_Growth:
                SendToWork();
                break;
            default:
                // The tour blocks touches, so it begins only when the page before has gone.
                if (IsOnGuidedTour) PageCover.RunWhenSeen(static () => RunTour(s_tour));
                else FirstShow.PointAt(Cursor.FirstShow);
                break;
        }

        static void FinishGrowthStep() => ActingUtil.RequestNextTutorial(SendToWork);
        static void SendToWork() =>
            Say(CurrentStep, static () => TutorialMainManager.Instance?.InCursor(Cursor.FooterArbeit));
    }

    /// <summary>
    /// Points at one thing of the page after another, and explains each after a while. After the last one the tour
    /// goes on to the shifts.
    /// </summary>
    static void RunTour(ReadOnlyMemory<(Cursor Target, Step Explanation)> remainingStops)
    {
        if (remainingStops.IsEmpty)
        {
            RemoveTutorialLight();
            EndScreen(static () => AppSceneManager.Next(ScreenType.Arbeit_Top));
            return;
        }
        AppUICollider.BlockTouches();
        var (target, explanation) = remainingStops.Span[0];
        TutorialMainManager.Instance?.InCursor(target, () =>
        {
            AppUICollider.UnblockTouches();
            TutorialMainManager.Instance?.OffCursor();
            Say(explanation, () => RunTour(remainingStops[1..]));
        });
    }

    static void Say(Step step, Action onRead) => TutorialMainManager.Instance?.InNavi(step, onRead);

    /// <summary>Removes the tutorial's pointer, and the darkening around the thing that it points at.</summary>
    public static void RemoveTutorialLight() => OffCursorFilter();

    public static void OffCursorFilter()
    {
        TutorialMainManager.Instance?.OffCursor();
        TutorialMainManager.Instance?.OffFilter();
    }

    /// <summary>Whether the tutorial leads the player from here to the first shift.</summary>
    public static bool IsLedToWork => CurrentStep == Step.Acting_Navi_Growth;
    public static bool HasTutorialCursor =>
        CurrentStep == Step.Acting_Navi_Before || IsOnGuidedTour || FirstShow.IsGuiding;
}
