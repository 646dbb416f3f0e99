using Quorel.Features.Lesson;

namespace Quorel.Features.Title;

// The calls to the server before the player enters the game. A call that fails leads back to a new title screen.
public sealed partial class TitleMain
{
    void infoBasic()
    {
        // An automatic login taps the screen and would send the call a second time.
        if (m_isRequestingInfo) return;
        m_isRequestingInfo = true;
        SysRequestInfo.Basic(SysRequest.IfPageIsOpen(this, status =>
        {
            m_isRequestingInfo = false;
            getBasic = true; // the basic information has come
            if (status == enStatusCode.RequiredPlayerInfo)
            {
                AppUser.Instance!.IsRequiredPlayerInfo = true;
                OnDataLoaded();
                return;
            }
            SysRequest.OnSuccess(OnBasicInfo)(status);
        }));
    }

    void OnBasicInfo()
    {
        m_sdk?.SdkNotifyGameServer(m_sdk.ServerId, m_sdk.ServerName,
            SysUser.Instance.player_id.ToString(), SysUser.Instance.player_name ?? "");
        infoEvent();
        StaticMenu.Instance?.InitPop();
    }

    void infoEvent() => SysRequestInfo.Event(SysRequest.OnSuccess(this, infoLow));

    void infoLow() => SysRequestInfo.Low(SysRequest.OnSuccess(this, () =>
    {
        reportCrashreport();
        OnDataLoaded();
    }));

    /// <summary>Sends the report of the last crash. One that doesn't arrive is sent at the next start.</summary>
    static void reportCrashreport()
    {
        if (!AppErrorReportManager.IsSend || AppUser.Instance!.IsRequiredPlayerInfo
            || AppErrorReportManager.Read() is not { } report)
            return;
        SysRequestReport.Crashreport(static status =>
        {
            if (status == enStatusCode.OK) AppErrorReportManager.Delete();
        }, report);
    }

    void requestLonginBonus()
    {
        m_isEntering = true;
        StaticMenu.Instance?.FooterBadgeCheckScout();
        SysRequestMypage.Mypage(SysRequest.IfPageIsOpen(this, SysRequest.OnSuccess(Calls.MypageMypage, home =>
        {
            if (Scene.Current.Root.FindFirst<IPurchases>() is { } shop)
            {
                shop.setMypageIgnoreProduceIDs(home.product_hide ?? "");
                shop.setAlreadyBuyProduceIDs(home.product_alreadyBuy ?? "");
            }
            Proc.FuncUpdate = responsLonginBonus;
        })));
    }

    void responsLonginBonus()
    {
        Proc.Func = null;
        if (!SysRequest.IsLoginBonus)
        {
            AppSceneManager.Next(ScreenType.Mypage_Top);
            return;
        }
        // On a day with a login bonus the home page opens the news again.
        AppSaveDataManager.SetString(SysString.MYPAGE_INFORMATION_KEY, "");
        AppSaveDataManager.Save();
        AppSceneManager.Next(ScreenType.Title_LoginBonus);
    }

    /// <summary>Continues the tutorial where the player left it.</summary>
    void beforNextTutorialRequest() => SysRequestTutorial.SendReachedStep(SysRequest.OnSuccess(this, nextTutorial));

    void nextTutorial()
    {
        StaticMenu.Instance?.FooterBadgeCheckScout();
        int step = SysRequestTutorial.GetMainTutorialID();
        switch (step)
        {
            case TutorialStep.InLesson:
                SysRequestLesson.Resume(Sys.Tutorial_program_id, Sys.Tutorial_lesson_id,
                    SysRequest.OnSuccess(this, static () =>
                        AppSceneLesson.Open(Sys.Tutorial_program_id, Sys.Tutorial_lesson_id, isResumed: true)));
                break;
            case TutorialStep.Lesson:
                AppSceneLessonUnitSel.Open(Sys.Tutorial_program_id, Sys.Tutorial_lesson_id);
                break;
            case TutorialStep.Start:
                AppBgmManager.Instance?.PlayStop();
                bool isFilmDownloaded = AppResourceManager.IsDownloaded(AppSceneTitle.OpeningMovie);
                AppGlobalManager.SetInt(AppSceneTitle.KEY_IsTutorialMovie,
                    isFilmDownloaded ? AppSceneTitle.FilmAfterPrologue : AppSceneTitle.FilmBeforePrologue);
                AppSceneManager.Next(isFilmDownloaded ? ScreenType.Story_Game : ScreenType.Title_Movie_Game);
                break;
            default:
                AppSceneManager.Next(AppScreen.GetScreen(TutorialMainManager.GetScreenId(step)));
                break;
        }
    }
}
