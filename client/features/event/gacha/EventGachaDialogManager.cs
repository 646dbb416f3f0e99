/*
 * Runs a draw as a chain of callbacks around one coroutine. Play checks whether the draw is
 * allowed and asks first if the presents are short of room; PlayGachaConnecting sends the request,
 * and a successful answer closes any old results and starts playGachaAnimation, which ends in
 * playGachaResult. The result dialog leads back to Play, on to the presents or, after the last
 * capsule, to the notices about an empty and a refilled machine. Screen.boxAllCompleteFlag carries
 * the news of a refill from the answer to those notices.
 */
using PlayType = Quorel.Features.Event.Gacha.AppSceneEventGacha.PlayType;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Gacha;

/// <summary>Leads through a draw, from the press of the button to the last notice.</summary>
public sealed class EventGachaDialogManager : SingletonComponent<EventGachaDialogManager>
{
    static Tag Tag => AppSceneEventGacha.TagName;

    /// <summary>The open dialog with the last results, from which the next draw can begin.</summary>
    UIDialog? m_resultDialog;
    /// <summary>
    /// True from the sending of a request until its answer, and after a success again until the
    /// animation is over. Meanwhile Play and PlayGachaConnecting do nothing.
    /// </summary>
    bool m_isDrawing;

    static AppSceneEventGacha Screen => AppSceneEventGacha.Instance!;
    static EventGachaMain Main => EventGachaMain.Instance;

    public void ChengeBoxTypeDialog(string boxName) => Tell(Ev_Dialog_Title04, Ev_Dialog_Text04.Text(boxName));

    /// <summary>Draws capsules. If the presents have no room for them, asks the player first.</summary>
    public void Play(Sys.PebbponBox box, PlayType kind)
    {
        if (m_isDrawing || !Screen.PlayGachaFlag(box, kind)) return;
        if (Screen.PresentBoxLimitedFlag(kind, box)) CautionPresentBoxLimitDialog(box, kind);
        else PlayGachaConnecting(box, kind);
    }

    void CautionPresentBoxLimitDialog(Sys.PebbponBox box, PlayType kind) =>
        UIDialogManager.Open(UIDialog.Icon.Caution, Ev_Dialog_Title05.Text(), Ev_Dialog_Text05.Text(),
            UIDialog.Button.S_Mi_Ne_Po,
            [new(Common.ToPresent.Text(), () => CloseResult(pressentSceneNext)), new(SysString.Cancel),
                new(SysString.OK, () => PlayGachaConnecting(box, kind))], Tag, App.UI.Fore, UIDialog.Window.Middle);

    void PlayGachaConnecting(Sys.PebbponBox box, PlayType playType)
    {
        // OK in the caution dialog comes here without passing Play again, so a running draw must
        // be ruled out here too.
        if (m_isDrawing) return;
        m_isDrawing = true;
        // The capsule set and the refill count are read before the request, because the answer
        // handler compares them with fresh values to notice a refill.
        var capsuleSet = SysUser.GetEventPebbponType(Screen.eventId, box);
        int refillCount = GetRefillCount(box);
        SysRequestScout.Pebbpon(Screen.eventId, (int)capsuleSet, (int)playType, status =>
        {
            // Cleared ahead of the status checks, so that the branches that return early leave the
            // player able to draw again.
            m_isDrawing = false;
            if (status == enStatusCode.NotEnoughItem)
            {
                CloseResult(Main.UpdateAfterDraw);
                return;
            }
            if (status == enStatusCode.Closed)
            {
                CloseResult(static () => Tell(Ev_MachineShut, Ev_Title03_FlowText02.Text(),
                    static () => Main.Leave(ScreenType.Mypage_Top)));
                return;
            }
            var handleAnswer = SysRequest.OnSuccess(Calls.ScoutPebbpon, answer =>
            {
                // Set again before the old results close, so that their draw button can't send
                // another request while they go out or the animation runs.
                m_isDrawing = true;
                bool isLastCapsuleDrawn = answer.complete_flag == 1;
                // After the last capsule the slots are filled again, with the next contents or once more with the same.
                bool hasNextContents = SysUser.GetEventPebbponType(Screen.eventId, box) != capsuleSet;
                // The same set filled again shows only in the count: with a loop_count of 1 before
                // the draw and 2 now, this is true although the set is unchanged.
                bool hasSameContentsAgain = GetRefillCount(box) > refillCount;
                Screen.boxAllCompleteFlag = isLastCapsuleDrawn && (hasNextContents || hasSameContentsAgain);
                ItemEventInfoObject[] rewards = answer.pebbpon?.item_event_info ?? [];
                CloseResult(() => Run(playGachaAnimation(rewards, box, playType, isLastCapsuleDrawn)));
            });
            handleAnswer(status);
        });
    }

    /// <summary>
    /// Takes the count from the first row; with no rows, or a null first one, it is 1.
    /// </summary>
    static int GetRefillCount(Sys.PebbponBox box) =>
        SysUser.GetEventPebbponObjectList(Screen.eventId, box) is [{ } row, ..] ? row.loop_count : 1;

    IEnumerator playGachaAnimation(ItemEventInfoObject[] rewards,
        Sys.PebbponBox box, PlayType playType, bool isLastCapsuleDrawn)
    {
        var filter = Screen.capsuleFilter;
        filter.Object.Active = true;
        Main.PlayMachineState("Turn");
        AppSceneEventGacha.PlaySound(AppSceneEventGacha.TurnCue);
        yield return filter.Play("Filter_In");
        // A multiple draw that brought a single reward is shown in the large capsule. With no
        // rewards neither branch runs, and the filter just comes and goes before the results.
        if (playType == PlayType.Multiple && rewards.Length > 1)
            yield return Screen.capsuleMulti.StartAnimation(rewards);
        else if (rewards is [{ } singleItem, ..])
            yield return Screen.capsuleSingle.StartCapsuleAnimation(singleItem, PlayType.Singular);
        yield return filter.Play("Filter_Out");
        filter.Object.Active = false;
        m_isDrawing = false;
        playGachaResult(rewards, box, isLastCapsuleDrawn);
    }

    void playGachaResult(ItemEventInfoObject[] rewards, Sys.PebbponBox box, bool isLastCapsuleDrawn)
    {
        Main.UpdateAfterDraw();
        int leftCount = SysUser.GetPlayGachaCount(Screen.eventId, box);
        long price = Screen.PriceOfOne(box);
        // A price of 0 can't be divided by, so it counts as nothing affordable.
        long affordableCount = price == 0 ? 0 : SysUser.GetRemainingEventPoint(Screen.eventId) / price;
        // The smallest of three limits: 2,350 points at a price of 300 pay for 7 capsules, but
        // with 5 left the button offers 5, or MaxDrawCount if that is lower.
        int nextDrawCount = (int)Math.Min(AppSceneEventGacha.MaxDrawCount, Math.Min(affordableCount, leftCount));
        var playType = nextDrawCount >= AppSceneEventGacha.MinDrawCount ? PlayType.Multiple : PlayType.Singular;
        var resultContent = UIDialogManager.CreateContent<EventGachaResultDialog>(
            AppSceneEventGacha.GACHA_RESULT_DIALOG_PATH, Tag);
        resultContent.Show(rewards);
        // After the last capsule the player must be told first that the slots are empty, so only OK works.
        m_resultDialog = UIDialogManager.Open(UIDialog.Icon.None, Ev_Dialog_Title06.Text(), resultContent,
            UIDialog.Button.S_Mi_Mi_Po,
            [
                new(Common.ToPresent.Text(), _ => CloseResult(pressentSceneNext), !isLastCapsuleDrawn),
                new(Ev_Play11.Text(nextDrawCount), _ => Play(box, playType),
                    !isLastCapsuleDrawn && Screen.PlayGachaFlag(box, playType)),
                new(SysString.OK, _ => CloseResult(() =>
                {
                    if (isLastCapsuleDrawn) TellThatNoCapsuleIsLeft();
                })),
            ]);
    }

    /// <summary>Closes the results if they are open, then runs <paramref name="onClosed"/>.</summary>
    void CloseResult(Action onClosed)
    {
        // The field is emptied before the dialog goes out, so a second call meanwhile doesn't
        // close it again but runs its action at once.
        var resultDialog = m_resultDialog;
        m_resultDialog = null;
        if (resultDialog is { IsActive: true }) resultDialog.Out(_ => onClosed());
        else onClosed();
    }

    void TellThatNoCapsuleIsLeft() => CompleteDialog();

    void CompleteDialog()
    {
        Main.PlayMachineState("Cough");
        AppSceneEventGacha.PlaySound(AppSceneEventGacha.CoughCue);
        Tell(Ev_Dialog_Title07, Ev_Dialog_Text06.Text(), () =>
        {
            // Without a refill nothing follows the notice. The flag is lowered before refilling,
            // so one emptied slot brings a single refill.
            if (!Screen.boxAllCompleteFlag) return;
            Screen.boxAllCompleteFlag = false;
            boxRevival(); // fills the capsule machine again
            BoxRevivalDialog(); // says that the machine is full again
        });
    }

    /// <summary>Fills all slots again, with the sound of footsteps.</summary>
    static void boxRevival()
    {
        Main.ReadSlotContents(putsEmptyLast: false);
        Main.UpdateAfterDraw();
        Main.PlayMachineState("Refill");
        AppSceneEventGacha.PlaySound(AppSceneEventGacha.FootstepsCue);
    }

    static void BoxRevivalDialog() => Tell(Ev_Dialog_Title08, Ev_Dialog_Text07.Text());

    static void Tell(Words title, string text, Action? onRead = null) =>
        UIDialogManager.Tell(UIDialog.Icon.Info, title.Text(), text, Tag, onRead, App.UI.Fore);

    static void pressentSceneNext() => Main.Leave(ScreenType.Mypage_Pressent_List);
}
