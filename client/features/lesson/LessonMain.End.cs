using Comm.Core.Api.GenericObjects.Others;
using System.Collections;
using Quorel.Data;
using Quorel.Text;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Features.Lesson;

// The end of a lesson: who has grown, what was reached, what was found.
public sealed partial class LessonMain
{
    /// <summary>Until here the first steps of the game are told by themselves.</summary>
    const int TutorialAfterLesson = 14;

    IEnumerator End()
    {
        var answer = ApiCommManager.Instance!.DataStoreReader.LessonEnd?.body;
        if (_itemDropFlag) m_ctrlDrop.Play("Out");
        foreach (var panel in (Animator[])[m_ctrlInfoAnimation, m_ctrlMemoAnimation, m_lessonChr]) panel.Play("Out");
        if (_ballonAnimationFlag) m_ctrlBallonAnimation.Play("Out");
        m_ctrlStartLabelTitle.Text = Text(Words.Lsm_Finish);
        Page.PlaySe(9);
        m_ctrlStartAnimation.Restart("In");
        yield return Wait.Seconds(1.2f);
        m_ctrlStartAnimation.Play("Out");
        yield return Wait.Seconds(0.2f);

        var result = AppUIManager.CreateInstance(AppSceneLesson.ResultPath, App.UI.Main, Tag).First<LessonResult>()!;
        yield return result.ShowCast(Page.People.FindAll(static one => !one.IsPartner), Tag);
        yield return result.UntilTap();

        foreach (var icon in answer?.lesson_clear?.item_event_info ?? []) SysDownload.Download(icon, Tag);
        while (AppResourceManager.IsDownload) yield return null;
        var partner = Page.People.FirstOrDefault(static one => one.IsPartner);
        if (partner != null) yield return SlideIn(partner, static one => one.Words?.LessonEndWord, "lesson05");
        yield return result.ShowFinds(Page.programId, Page.lessonId, partner?.crosenessValue ?? 0, m_closeness, answer?.lesson_clear?.item_event_info ?? []);
        yield return Reward(Words.Ls_Dialog_Title06, answer?.lesson_mission_achievement);
        yield return Reward(Words.Ls_Dialog_Title07, answer?.lesson_mission_all_achievement);
        yield return result.UntilTap();

        if (SysUser.TutorialClear) AppSceneManager.Next(ScreenType.Acting_Main, ("program_id", Page.programId));
        else SysRequestTutorial.SetMainTutorialID(TutorialAfterLesson, static status =>
        {
            if (status == enStatusCode.OK) AppSceneManager.Next(ScreenType.Acting_Main);
            else DialogNetworkError.OpenTop(status);
        });
    }

    IEnumerator Reward(Words title, ItemEventInfoRootObject? reward)
    {
        if (reward?.item_event_info is not { Length: > 0 } items) yield break;
        Stop(Text(title), $"{SysString.GetCommon(Common.Diamond)} ×{items.Sum(static item => item.num)}");
        while (_logScrollStopFlag) yield return null;
    }
}
