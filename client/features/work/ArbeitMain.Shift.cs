/*
 * Runs one shift as a chain of coroutines: StartShift asks the server, and on success Shift plays
 * the talk, the timed game, the closing talk and the result, then calls Choose. Where a step ends
 * in a callback, the callback sets a local flag that the coroutine checks once per frame.
 * m_isPlaying spans the running clock, and m_isAway holds that clock while the pause dialog is
 * open. The end request needs the hash from the start answer, so the two requests must keep their
 * order.
 */
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Mission;
using System.Collections;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Part = Quorel.Features.Work.ArbeitReelManager.Part;
using Words = Quorel.Text.FixedStringAppStringArbeitMain.ID;

namespace Quorel.Features.Work;

// One shift, from the start button back into the town.
public sealed partial class ArbeitMain
{
    const string Tag = AppSceneArbeit.TagName;

    /// <summary>The targets fly.</summary>
    bool m_isPlaying;

    /// <summary>The game was left in the middle, and its dialog still waits.</summary>
    bool m_isAway;

    static ArbeitSoundManager Sound => ArbeitSoundManager.Instance!;
    static AppSceneArbeit Page => AppSceneArbeit.Instance!;

    void StartShift()
    {
        if (!m_choosing || m_map.Charactor.IsJumping || !m_spotInfo.IsDisp || !Spot.IsReady) return;
        AppBasicCueSheet.OkPlay();
        // Cleared before the request goes out, so that a second press while the answer is on its
        // way stops at the guard above.
        m_choosing = false;
        m_map.Hold();
        var spot = Spot;
        SysRequestWork.Start(m_areaId, spot.SpotId, status =>
        {
            // Somebody else's clock was quicker.
            if (status == enStatusCode.InPreparation) WorkDialogs.Say(UIDialog.Icon.Caution, SysString.GetCommon(Common.Error), WorkText.Of(Words.Arm_Dialog_Text02), Tag, Choose);
            else SysRequest.Then(() => Run(Shift(spot)))(status);
        });
    }

    IEnumerator Shift(ArbeitDataSpot.SpotData spot)
    {
        bool led = IsLed;
        if (led)
        {
            Tutorial.TutorialMainManager.Instance?.OffFilter();
            SysRequestTutorial.SetMainTutorialID((int)Tutorial.TutorialMainDef.ID.Mypage_Navi_1, null);
        }
        // Stays on through the loading and the zoom until the matching Off; a way out added in
        // between must turn it off, too.
        AppUICollider.On();
        m_game.Ready(spot.SpotId);
        var (pair, reels) = (m_map.Charactor, ArbeitReelManager.Instance!);
        yield return reels.Prepare(m_level, m_game.SequenceId, m_map.LinkObj);
        m_title.Out(null, true);
        m_jumpBtn.Out(null, true);
        m_spotInfo.Hide();
        pair.FaceEachOther();
        pair.Figures[0].Walk(looksLeft: true);
        m_map.ZoomIn();
        yield return Wait.Seconds(1);
        pair.FaceEachOther();
        AppUICollider.Off();

        yield return Talk(spot, after: false);
        yield return TapToGoOn();
        AppBgmManager.Instance?.PlayStop();
        foreach (var balloon in m_balloon) balloon.Leave();
        m_audience.Play("Audience_In", 0);
        // Back to height 0, since the countdown of an earlier shift leaves the row raised.
        RowAGetsUp(0);
        m_score.Object.Active = true;
        m_score.In(null, true);
        yield return Wait.Seconds(0.5f);

        reels.Enter(pair);
        Page.BeltStart.InOut();
        yield return Play(Part.Start);
        yield return Work();
        Sound.PlayGameEnd();
        Sound.StopGameBGM();
        m_game.EndTapItems();
        bool said = false;
        Page.BeltFinish.InOut(() => said = true);
        while (!said) yield return null;
        m_audience.Play("Audience_Out", 0);
        m_score.Out(() => m_score.Object.Active = false, true);
        yield return Play(Part.End);
        pair.Return();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue1);

        yield return Talk(spot, after: true);
        Api.Work.End.Response.Main? paid = null;
        // The handler passed to Then is the only place that fills paid, and the loop below waits
        // for it, so the code after the loop has an answer to read.
        SysRequestWork.End(SysRequest.Store.WorkStart!.body!.hash!, m_areaId, spot.SpotId, m_game.Coins, m_game.Finds, SysRequest.Then(() => paid = SysRequest.Store.WorkEnd!.body!));
        while (paid == null) yield return null;
        // The shift ends here without a result and without Choose, because the dialog's callback
        // leaves for the title.
        if (paid.injustice_flag == 1)
        {
            WorkDialogs.Say(UIDialog.Icon.Caution, WorkText.Of(Words.Arm_Dialog_Title02), WorkText.Of(Words.Arm_Dialog_Text01), Tag, static () => AppSceneManager.Next(ScreenType.Title_Top));
            yield break;
        }
        m_places.DataUpdate();
        yield return Result(paid, led);
        yield return TapToGoOn();
        if (led)
        {
            AppSceneManager.Next(ScreenType.Mypage_Top);
            yield break;
        }

        Sound.PlayEnd();
        Page.Result.Out(() => Page.Result.Object.Active = false, true);
        foreach (var balloon in m_balloon) balloon.Leave();
        pair.Figures[0].Walk(looksLeft: false);
        m_map.ZoomOut();
        yield return Wait.Seconds(1);
        pair.Base();
        reels.End();
        m_map.MarkIn();
        Choose();
    }

    IEnumerator Play(Part part)
    {
        bool done = false;
        ArbeitReelManager.Instance!.Play(part, () => done = true);
        while (!done) yield return null;
    }

    IEnumerator Work()
    {
        ArbeitReelManager.Instance!.Play(Part.Show);
        Sound.PlayGameBGM();
        TouchSystem.Instance.ManyFingers = m_isPlaying = true;
        // The frame is yielded first, so the clock starts to run in the frame after the start.
        // While m_isAway is true the || skips TimeUpdate, and the remaining time stands still.
        do yield return null;
        while (m_isAway || m_game.TimeUpdate(AppTime.deltaTime));
        TouchSystem.Instance.ManyFingers = m_isPlaying = false;
    }

    void Tick(int left)
    {
        Sound.PlayCountDown();
        if (left == 5) Sound.PlayLate();
        // With 5 left the row stands 1 step up, which is 7 units; with 1 left it stands 5 steps
        // up, which is 35.
        RowAGetsUp(6 - left);
    }

    /// <summary>The later it is, the less they can keep their seats.</summary>
    void RowAGetsUp(int by) => m_rowA.Place = new(0, by * 7, 0);

    /// <summary>One after the other; a tap shows both lines at once.</summary>
    IEnumerator Talk(ArbeitDataSpot.SpotData spot, bool after)
    {
        // Without a talk for this place no balloon is filled or shown, and the caller goes on at
        // once.
        if (m_pair.TalkAt(spot.SpotId, after) is not { } talk) yield break;
        for (int i = 0; i < m_balloon.Length; i++) m_balloon[i].Set(SysString.GetCharaFirstName(m_pair.CharaIds[i]), talk.Lines[i].Text);
        // Cleared once for both lines, not between them: after a tap during the first line, the
        // loop that waits for the second isn't entered.
        m_tapped = false;
        foreach (int who in (int[])[talk.First, 1 - talk.First])
        {
            var (figure, line) = (m_map.Charactor.Figures[who], talk.Lines[who]);
            m_balloon[who].Say();
            // Declared inside the loop, so each speaker has a flag of their own. A late callback
            // from a first line cut short by a tap can't end the wait for the second.
            bool said = false;
            figure.Speak(line.Act, line.Face, () => said = true);
            while (!said && !m_tapped) yield return null;
            figure.SpeakStop(line.Face);
        }
    }

    IEnumerator TapToGoOn()
    {
        var screen = Page.TouchScreen;
        screen.Object.Active = true;
        screen.In();
        // The tap that cut the talk short must not count here as well, so the flag is cleared
        // again.
        m_tapped = false;
        while (!m_tapped) yield return null;
        AppBasicCueSheet.ClickPlay();
        screen.Out(static thing => thing.Active = false);
    }

    IEnumerator Result(Api.Work.End.Response.Main paid, bool led)
    {
        var things = paid.work_clear?.item_event_info ?? [];
        int got = things.FirstOrDefault(static thing => thing.type == (int)Sys.ItemType.Coin)?.num ?? 0;
        ItemEventInfoObject[] finds = [.. things.Where(static thing => thing.type != (int)Sys.ItemType.Coin)];
        // The query runs only when string.Join reads it below, so in a led shift it doesn't run at
        // all.
        var campaigns = SysMaster.GetCampaignInfoArbeit().Select(static row => row.campaign_type == (int)Sys.CampaignTypeArbeit.CoinUp
            ? string.Format(SysString.GetCommon(Common.Campaign012) ?? "", row.campaign_effect) : WorkText.Of(Words.Arm_Campaign01));
        bool done = false;
        Run(Shown());
        m_tapped = false;
        while (!done)
        {
            // m_tapped stays true after the tap, so DoForceEnd is called again in each frame until
            // Show has ended, and has to bear that.
            if (m_tapped) Page.Result.DoForceEnd();
            yield return null;
        }
        if (paid.work_clear is { over_flag: > 0 })
        {
            bool told = false;
            UIDialogManager.CreateBelt(App.UI.Front, Tag).In(SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Belt_Reword_Text001), _ => told = true);
            while (!told) yield return null;
        }
        yield return UIDialogManager.ShowRewards(WorkText.Of(Words.Arm_Dialog_Title01), paid.work_first_clear?.item_event_info, App.UI.Fore, Tag);

        IEnumerator Shown()
        {
            yield return Page.Result.Show(SysUser.CoinCount, got, finds, led ? "" : string.Join("  ", campaigns));
            done = true;
        }
    }

    /// <summary>Nobody loses coins to a telephone call: the shift waits, and one dialog asks whether it may go on.</summary>
    protected override void Paused(bool away)
    {
        // While the dialog is open, its callback alone decides when the game goes on, so further
        // calls do nothing. Outside the game, coming back just resumes the reels.
        if (m_isAway || (!away && !m_isPlaying))
        {
            if (!m_isAway) ArbeitReelManager.Instance?.Resume();
            return;
        }
        ArbeitReelManager.Instance?.Pause();
        if (!m_isPlaying || !away) return;
        // Set before the dialog opens: it stops the clock in Work and keeps a second interruption
        // from opening another dialog.
        m_isAway = true;
        Sound.PauseGameBGM();
        WorkDialogs.Say(UIDialog.Icon.Info, SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Pause_Title01), WorkText.Of(Words.Arm_Dialog_Text03), Tag, () =>
        {
            m_isAway = false;
            ArbeitReelManager.Instance?.Resume();
            Sound.ResumeGameBGM();
        });
    }
}
