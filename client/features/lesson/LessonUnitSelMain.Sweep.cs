using Quorel.Features.Shop;

namespace Quorel.Features.Lesson;

// Quick runs: a lesson that was finished once can be run at once, for the same LP.
public sealed partial class LessonUnitSelMain
{
    /// <summary>
    /// Seconds in which the numbers on the cards' result strips count up, which is quicker than after a lesson that was
    /// played.
    /// </summary>
    const float SweepCountDuration = 0.8f;

    [Authored] FlickingNotebook m_flick = null!;
    FlickingNotebook QuickRunNotebook => m_flick;

    /// <summary>The cast and the player's progress, noted before a quick run changes them.</summary>
    /// <param name="Cast">The cast without the teacher.</param>
    /// <param name="OpenEpisodes">The value of <see cref="BackstageNews.OpenEpisodeKeys"/> before the run.</param>
    sealed record SweepSnapshot(List<LessonChr> Cast, EventPoints Points,
        long Exp, int Rank, string OpenEpisodes, int? EpisodeCount);

    void Sweep()
    {
        if (LessonProgress?.lesson_clear_flag != 1)
        {
            UIDialogManager.Tell(UIDialog.Icon.Caution, Notice.Di_Cant_Sweep.Text(),
                Notice.Di_Sweep_Need.Text(), AppSceneLessonUnitSel.TagName);
            return;
        }
        if (!CheckLp(onRefill: null)) return;
        m_castChanges.Send(() =>
        {
            var cast = LessonChr.FindPeople(Screen.programId, Screen.lessonId, _lessonUnitNumber - 1)
                .FindAll(static one => !one.IsPartner);
            var eventPoints = new EventPoints(SysUser.EventOf(Screen.programId), SysMaster.GetPetitEventObject());
            var snapshot = new SweepSnapshot(cast, eventPoints,
                SysUser.User.u_status!.player_exp, AppUser.Rank, BackstageNews.OpenEpisodeKeys,
                SysUser.Instance.u_story_episode?.Length);
            SysRequestLesson.Sweep(Screen.programId, Screen.lessonId, _lessonUnitNumber, status =>
            {
                if (status == enStatusCode.Closed) TellLessonClosed();
                else SysRequest.OnSuccess(Calls.LessonSweep, answer => Run(SweepSucceed(snapshot, answer)))(status);
            });
        });
    }

    IEnumerator SweepSucceed(SweepSnapshot snapshot, Api.Lesson.Sweep.Response.Main answer)
    {
        var tag = AppSceneLessonUnitSel.TagName;
        var finds = answer.lesson_clear?.item_event_info ?? [];
        AppUICollider.BlockTouches();
        SysDownload.Download(snapshot.Cast.Select(static one => one.figurePath), tag);
        bool isLoaded = false;
        Run(DownloadFoundItems());
        yield return QuickRunNotebook.Play(_pages[_lessonUnitNumber - 1].chr, () => isLoaded);
        AppUICollider.UnblockTouches();
        RefreshIntimacy();
        ShowLessonProgress();
        ShowHint();

        if (answer.rank_up_flag == 1)
        {
            var rankUpInfo = answer.rank_up_event_info;
            yield return Wait.For(done => UIDialogManager.CreateRankUp(tag)
                .In(done, snapshot.Rank, AppUser.Rank, rankUpInfo is { story_open_flag: 1 },
                    rankUpInfo is { program_open_flag: 1 }, rankUpInfo is { spot_open_flag: 1 },
                    rankUpInfo is { friend_open_flag: 1 }, answer.rank_up?.item_event_info));
        }
        yield return Wait.For(done => OpenRewardDialog(snapshot, finds, done));

        // The page is out of sight, so its buttons mustn't start a lesson.
        m_ctrlUnitAnimation.Object.Active = m_ctrlStageAnimation.Object.Active = false;
        var resultView = AppUIManager.CreateInstance<LessonResult>(AppSceneLesson.ResultPath, App.UI.Main, tag);
        yield return resultView.ShowCast(snapshot.Cast, tag, snapshot.OpenEpisodes, countDuration: SweepCountDuration);
        yield return resultView.UntilTap();
        yield return resultView.RollUpStrips();
        resultView.Object.Discard();
        StaticMenu.Instance?.MenuOn();
        m_ctrlUnitAnimation.Object.Active = m_ctrlStageAnimation.Object.Active = true;
        m_ctrlUnitAnimation.Play("In");
        m_ctrlStageAnimation.Play("In");
        // When the rank has risen, its dialog has already told of the episode that it opened.
        if (SysUser.Instance.u_story_episode?.Length > snapshot.EpisodeCount
            && answer.rank_up_event_info is not { story_open_flag: 1 })
            yield return UIDialogManager.ShowBeltMessage(Notice.Di_Dialog_RankUp_Title01.Text(), tag);
        if (answer.lesson_clear is { over_flag: 1 }) yield return UIDialogManager.ShowWentToPresents(tag);

        IEnumerator DownloadFoundItems()
        {
            yield return SysDownload.DownloadGained(finds, tag);
            isLoaded = true;
        }
    }

    /// <param name="onLeave">Called when the dialog begins to close. The page has left by then, and the cards' results
    /// follow.</param>
    void OpenRewardDialog(SweepSnapshot snapshot, ItemEventInfoObject[] finds, Action onLeave)
    {
        var tag = AppSceneLessonUnitSel.TagName;
        var rewardList = UIDialogManager.CreateContent<UIDialogScrollView>("Prefab/UI/Dialog/DialogContL_Scroll_V",
            tag, App.UI.Overlay);
        var reward = AppUIManager.CreateInstance<LessonSweepReward>(AppSceneLessonUnitSel.RewardPath,
            rewardList.linkItem!, tag);
        // The cards from left to right, as they stand in the unit.
        LessonChr[] orderedCast = [.. SysUser.SlotsFromLeftToRight
            .Select(slot => snapshot.Cast.Find(person => person.positionNumber == slot)).OfType<LessonChr>()];
        long gainedExp = SysUser.User.u_status!.player_exp - snapshot.Exp;
        rewardList.StartAtEnd(reward.Init(orderedCast, gainedExp, snapshot.Points, finds, tag));
        var dialog = UIDialogManager.Open(UIDialog.Icon.Caution, Lus_Dialog_Title01.Text(), rewardList,
            UIDialog.Button.S_Mi, [new(SysString.Close, window =>
            {
                StaticMenu.Instance?.MenuOff();
                m_ctrlUnitAnimation.Play("Out");
                m_ctrlStageAnimation.Play("Out", startProgress: 0);
                reward.PackFoundItems(() =>
                {
                    window.Out();
                    onLeave();
                });
            })]);
        dialog.title!.SetIcon("Icon_Whistle");
        dialog.FinishIn += () =>
        {
            QuickRunNotebook.Object.Active = false;
            reward.OpenChests();
        };
        dialog.window.DialogFit.GrowFrom(QuickRunNotebook.m_paper);
    }
}
