/*
 * Runs the page of the selected encore. Title picks its lines by whether the event is open and
 * cleared, and Entered leads through the guide to the choice of levels. Both depend on the
 * player's current selection in SysUser.
 */
using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Tutorial;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>An old event that the player has chosen to see again.</summary>
public sealed class EventTopRevivalNormalMain : EventTopMainBase
{
    static UEventRevivalSelectObject? Chosen => SysUser.Instance.u_event_revival_select;

    /// <summary>
    /// Closed is tested first, so an encore that is both closed and cleared gets the closed title.
    /// </summary>
    protected override string?[] Title(bool open) => !open ? [Words.Ev_Title10.Text(), Words.Ev_Title03_FlowText02.Text()]
        : EventTopRevivalNormalCtrlMain.IsCleared(m_mEvent.event_id)
            ? [Words.Ev_Title10.Text(), Words.Ev_Title10_FlowText04.Text(), Words.Ev_Title10_FlowText05.Text()]
        : [Words.Ev_Title10.Text(), Words.Ev_Title10_FlowText03.Text(PointName), Words.Ev_Title04_FlowText03.Text()];

    /// <summary>The guide says once what an encore is. Then the levels must be chosen, at every visit until they are.</summary>
    protected override void Entered()
    {
        if (Chosen is not { } chosen || chosen.event_id != m_mEvent.event_id || !IsOpen) return;
        // Flag 1 skips the guide. Otherwise the guide runs first, then the RevivalTutorial
        // request, and only its callback lifts the filter and asks for levels.
        if (chosen.tutorial_flag == 1) AskLevels();
        else TutorialMainManager.Instance!.InNavi(TutorialMainDef.ID.Event_Revival_1, () =>
            EventTopAPIManager.RevivalTutorial(chosen.event_revival_id, chosen.event_id, () =>
        {
            TutorialMainManager.Instance!.OffFilter();
            AskLevels();
        }), ("イベント終了時刻", SysString.Moment(SysRequest.StringToDate(m_mEvent.event_ed_date!))), ("イベントPt名", PointName));
    }

    void AskLevels()
    {
        // The selection is read afresh here, and nothing opens when it is null or its
        // start_level_flag is already 1.
        if (Chosen is { start_level_flag: not 1 } chosen) EventTopDialogManager.Instance.InDigestLvSelectDialog(chosen.event_revival_id, m_mEvent);
    }
}
