using Quorel.Features.Outing;

namespace Quorel.Features.Lesson;

// The end of a lesson: what it brought to an event, who has grown, what was reached, what was found.
public sealed partial class LessonMain
{
    /// <summary>What the end of the lesson will change.</summary>
    sealed record Before(EventPoints Points, UEventTrainingCardObject? Training)
    {
        public static Before Now(int program) => new(new(program),
            Page.GetProgramType() == Sys.ProgramType.EventCamp && SysMaster.GetEventObject(program) is { } camp
            ? SysUser.GetEventTrainingCardObject(camp.event_id) : null);
    }

    /// <summary>What the lesson has brought to its event, and to a small one beside it.</summary>
    static LessonGain GainOf(Before before, Api.Lesson.End.Response.Main answer)
    {
        List<string> lines = [.. before.Points.Gained];
        if (answer.boost_event_player_exp is > 0 and var boost) lines.Add(Common.ResultBoost_4.Text(boost, ""));
        return new(string.Join('\n', lines), answer.event_point_achievement?.item_event_info ?? [],
            before.Points, answer.rank_exp_story_open_flag == 1);
    }

    IEnumerator lessonEndAnimation(Before before, Api.Lesson.End.Response.Main answer)
    {
        AppIdleTimerDisabled.Off();
        m_ctrlInfoBtnMenu.Disable();
        TakeDropDown();
        foreach (var panel in (Animator[])[m_ctrlInfoAnimation, m_ctrlMemoAnimation]) panel.Play("Out");
        m_flags.Clear();
        Page.PlaySe(5);
        if (_ballonAnimationFlag) m_ctrlBallonAnimation.Play("Out");
        var training = before.Training == null ? null : SysUser.GetEventTrainingCardObject(before.Training.event_id);
        bool more = training != null;
        m_ctrlStartLabelTitle.Text = Lsm_Finish.Text();
        Page.PlaySe(more ? 16 : 9);
        m_ctrlStartAnimation.Restart("In");
        Bow();
        yield return Wait.Seconds(1);

        if (training != null && training.cutin_count != before.Training!.cutin_count)
            yield return createCampResultDialog(before.Training, training);
        if (more) Page.PlaySe(17);
        m_ctrlStartAnimation.Play("Out");
        yield return Wait.Seconds(0.2f);

        if (SysRequestTutorial.GetMainTutorialID() < TutorialStep.End)
        {
            enStatusCode? status = null;
            SysRequestTutorial.SetMainTutorialID(TutorialStep.AfterLesson, heard => status = heard);
            while (status == null) yield return null;
            if (status != enStatusCode.OK)
            {
                DialogNetworkError.OpenTop(status.Value);
                yield break;
            }
        }

        var result = AppUIManager.CreateInstance<LessonResult>(AppSceneLesson.ResultPath, App.UI.Main, Tag);
        yield return result.ShowCast(Page.People.FindAll(static one => !one.IsPartner), Tag, Page.BackstageBefore,
            GoOff);
        yield return result.UntilTap();
        if (SysUser.TutorialClear)
        {
            var gain = GainOf(before, answer);
            SysDownload.Download([.. answer.lesson_clear?.item_event_info ?? [],
                .. gain.Rewards], Tag);
            while (AppResourceManager.IsDownload) yield return null;
            yield return result.ShowFinds(Page.At(_sileInChrNumber) is { IsPartner: true } last ? last
                : Page.People.Find(static one => one.IsPartner), Page.Before, m_closeness,
                LessonClear.Of(answer), gain);
            yield return result.UntilTap();
        }

        if (SysRequestTutorial.GetMainTutorialID() < TutorialStep.End) AppSceneManager.Next(ScreenType.Acting_Main);
        else if (Page.IsOutingEvent) AppSceneOutingMap.Open(Page.Event!.event_id, Page.SpotId);
        else AppSceneManager.Next(ScreenType.Acting_Main, ("program_id", Page.programId));
    }

    static IEnumerator createCampResultDialog(UEventTrainingCardObject before, UEventTrainingCardObject after)
    {
        var panel = AppUIManager.CreateInstance<LessonCampResult>(LessonCampResult.Path, App.UI.Front, Tag);
        yield return panel.Show(before, after, Tag);
        panel.Object.Discard();
    }
}
