/*
 * Runs a result panel from entrance to exit in a single coroutine. Setup has to come before In,
 * because it stores the tag for the reward downloads and hooks up the touch area, without which
 * the last wait would never end. In fills in missing values and starts Show, which plays the
 * entrance, counts the points, presents the rewards one by one, waits for a tap and leaves.
 */
namespace Quorel.Features.Event;

/// <summary>
/// Adds the points that the player has gained in a small event to the total, then shows each reward that they have
/// reached.
/// </summary>
public sealed class UIDialogResult_Petit : Component
{
    const string CountCue = "1";

    [Authored] CommonPoint m_point = null!;
    [Authored] SceneObject m_rootInfo = null!, m_tapHint = null!;
    [Authored] Label m_title = null!, m_labelBonus = null!;
    [Authored, Plays("In", "Out")] Animator m_anime = null!;
    [Authored] TouchArea m_col = null!;

    Tag m_tagName;
    /// <summary>
    /// Set by the touch handler and cleared by Show before each wait, so that one flag first skips
    /// the count and later closes the panel.
    /// </summary>
    bool m_hasTapped;

    public void Setup(Tag tagName)
    {
        m_tagName = tagName;
        TouchEvents.Of(m_col).Click = _ => m_hasTapped = true;
    }

    /// <param name="cardBonus">The points that cards favoured by the event have added.</param>
    public void In(long event_point_before, long event_point_after,
        long? cardBonus, ItemEventInfoRootObject? infoRoot, Action onAfterOut) =>
            Run(Show(event_point_before, event_point_after, cardBonus ?? 0,
                infoRoot?.item_event_info ?? [], onAfterOut));

    IEnumerator Show(long pointsBefore, long pointsAfter, long bonusPoints,
        ItemEventInfoObject[] rewards, Action onAfterOut)
    {
        int? pointNameId = SysMaster.GetPetitEventObject()?.event_point_name_id;
        m_title.Text = Notice.Di_Counted.Text(SysString.GetEventPointName(pointNameId));
        m_point.SetColorContainer(CommonPoint.AddingColorIndex);
        m_point.SetNumPt(pointsAfter - pointsBefore, pointsBefore);
        m_rootInfo.Active = bonusPoints != 0;
        m_labelBonus.Text = Common.ResultBoost_4.Text(bonusPoints, "");
        m_tapHint.Active = false;
        m_anime.Play("In", startProgress: 0);
        yield return Wait.Seconds(m_anime.Length);

        // Drops taps made during the entrance, which would otherwise skip the count before its
        // first step.
        m_hasTapped = false;
        var cueSheet = SysSound.GeResultSe();
        if (AppCueSheetManager.Instance?.addCueSheetList(cueSheet.cueSheetName,
            androidUseLowLatencyVoicePool: false, cueSheet.cueSheetPath) is { } sound)
        {
            // Stepped by hand, once per frame, so that a tap can abandon the count midway.
            var countSteps = m_point.PointEffect(sound, CountCue, repeatsSound: false,
                pointsAfter - pointsBefore, pointsBefore, pointsAfter);
            while (!m_hasTapped && countSteps.MoveNext()) yield return null;
            if (m_hasTapped) AppBasicCueSheet.ClickPlay();
            sound.forceStop(CountCue);
        }
        // Sets the final numbers even if the count was cut short or had no cue sheet: 1200 before
        // and 1500 after give a gain of 300.
        m_point.SetPoint(pointsAfter - pointsBefore, pointsBefore, pointsAfter);

        if (rewards.Length > 0)
        {
            yield return SysDownload.DownloadGained(rewards, m_tagName);
            var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(Notice.Di_Result_Petit_Title01.Text(),
                outFinishDel: null, App.UI.Overlay, m_tagName);
            foreach (var reward in rewards)
            {
                dialog.In(Notice.Di_Result_Petit_Text01.Text(SysString.CreateSeparatedString(reward.min_event_point),
                    SysString.GetEventPointName(pointNameId, reward.min_event_point)), reward);
                yield return dialog;
            }
            dialog.Object.Discard();
        }

        // Forgets the tap that skipped the count, which would otherwise close the panel at once.
        m_hasTapped = false;
        m_tapHint.Active = true;
        while (!m_hasTapped) yield return null;
        AppBasicCueSheet.ClosePlay();
        m_anime.Play("Out", startProgress: 0);
        yield return Wait.Seconds(m_anime.Length);
        Object.Discard();
        // Comes last, when the panel has already been discarded.
        onAfterOut();
    }
}
