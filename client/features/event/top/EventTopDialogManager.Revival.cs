/*
 * Leads the player from the choice of start levels through a confirmation to the call that submits
 * them. One answer of the selection dialog carries the chosen levels on, the other replaces them
 * with level 1. Both confirmations take their buttons from CreateAnswers, so No and Yes act alike
 * in each. The dialog for choosing another encore stands apart and only runs the caller's
 * callback.
 */
using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;

namespace Quorel.Features.Event.Top;

// The dialogs of encores: the levels at which the shows begin, and the choice of another encore.
public sealed partial class EventTopDialogManager
{
    UIDialog? m_digestLvSelectDialog;

    /// <summary>
    /// Asks at which levels the shows begin. Both answers must be confirmed; No leads back to this dialog.
    /// </summary>
    public void InDigestLvSelectDialog(int event_revival_id, MEventObject row)
    {
        int program = row.program_id ?? 0;
        // The buttons and the content keep the id and row of the call that makes the dialog. Later
        // calls only open it again, so another encore needs a new manager, by way of
        // DeleteInstance.
        if (m_digestLvSelectDialog == null)
        {
            m_digestLvSelectDialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.None,
                Ev_Dialog_Title21.Text(), EventTopRevivalCtrlLvSelect.Path, UIDialog.Button.L_Ne_Po,
                [new(Notice.Di_NoChoice.Text(),
                        () => InDigestLvConfirmNoDialog(event_revival_id, row, GetStartLevels())),
                    new(Notice.Di_StartLv.Text(),
                        () => InDigestLvConfirmDialog(event_revival_id, row, GetStartLevels()))],
                App.UI.Front, Tag);
            m_digestLvSelectDialog.ui!.FindFirst<EventTopRevivalCtrlLvSelect>()!.Init(row.event_id, program);
        }
        m_digestLvSelectDialog.In();

        // Runs when an answer is pressed, not when the dialog is made, so it reads the levels as
        // they stand at that moment.
        PerformanceLevelListObject[] GetStartLevels() =>
            m_digestLvSelectDialog!.ui!.FindFirst<EventTopRevivalCtrlLvSelect>()!.StartLevelList;
    }

    void InDigestLvConfirmDialog(int event_revival_id, MEventObject row, PerformanceLevelListObject[] levels)
    {
        var content = UIDialogManager.CreateContent<EventTopRevivalCtrlLvConfirm>(
            EventTopRevivalCtrlLvConfirm.Path, Tag);
        content.SetStartLevel(row.event_id, row.program_id ?? 0, levels);
        UIDialogManager.Open(UIDialog.Icon.None, Ev_Dialog_Title22.Text(), content, UIDialog.Button.S_Ne_Po,
            CreateAnswers(event_revival_id, row, levels));
    }

    /// <summary>Asks whether every show is to begin at level 1, whatever was chosen before.</summary>
    void InDigestLvConfirmNoDialog(int event_revival_id, MEventObject row, PerformanceLevelListObject[] levels)
    {
        // Only the ids of the shows are taken over: show 7 chosen at level 5 becomes show 7 at
        // level 1. New objects leave the levels in the selection as they are.
        PerformanceLevelListObject[] firstLevels = [.. levels.Select(static level => new PerformanceLevelListObject
        {
            performance_id = level.performance_id, performance_level = 1
        })];
        UIDialogManager.Open(UIDialog.Icon.Caution, Ev_Dialog_Title22.Text(),
            Ev_Dialog_Text31.Text(), UIDialog.Button.S_Ne_Po,
            CreateAnswers(event_revival_id, row, firstLevels), Tag, window: UIDialog.Window.Middle);
    }

    /// <summary>
    /// No opens the selection again. Yes passes the levels on with a callback that takes the
    /// confirmation out.
    /// </summary>
    DialogButton[] CreateAnswers(int event_revival_id, MEventObject row, PerformanceLevelListObject[] levels) =>
        [new(SysString.No, () => InDigestLvSelectDialog(event_revival_id, row)),
            new(SysString.Yes,
                dialog => EventTopAPIManager.SelectPerformanceLevel(event_revival_id,
                    row.event_id, levels, () => dialog.Out()))];

    /// <param name="onChosen">Called when the player wants to choose a different encore.</param>
    public void InRevivalEvSelectDialog(Action onChosen) =>
        UIDialogManager.Open(UIDialog.Icon.Caution, Ev_Dialog_Title20.Text(), Ev_Dialog_Text27.Text(),
            UIDialog.Button.L_Ne_Po, [new(SysString.Cancel), new(Common.EventChoice.Text(), onChosen)],
            Tag, window: UIDialog.Window.Middle);
}
