using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

// An encore asks where to begin until it has been told, and before another one is chosen.
public sealed partial class EventTopDialogManager
{
    UIDialog? m_digestLvSelectDialog, m_digestLvConfirmDialog, m_digestLvConfirmNoDialog, m_revivalEvSelectDialog;

    /// <summary>Both answers are asked about once more; No leads back here.</summary>
    public void InDigestLvSelectDialog(int event_revival_id, MEventObject row)
    {
        int program = row.program_id ?? 0;
        if (m_digestLvSelectDialog == null)
        {
            m_digestLvSelectDialog =
                UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.None, Words.Ev_Dialog_Title21.Text(), EventTopRevivalCtrlLvSelect.Path,
                    UIDialog.Button.L_Ne_Po,
                Notice.Di_NoChoice.Text(), _ => m_digestLvSelectDialog!.Out(_ => InDigestLvConfirmNoDialog(event_revival_id, row, Levels())),
                Notice.Di_StartLv.Text(), _ =>
                    m_digestLvSelectDialog!.Out(_ => InDigestLvConfirmDialog(event_revival_id, row, Levels())), App.UI.Front, Tag);
            m_digestLvSelectDialog.ui!.First<EventTopRevivalCtrlLvSelect>()!.Init(row.event_id, program);
        }
        m_digestLvSelectDialog.In();

        PerformanceLevelListObject[] Levels() => m_digestLvSelectDialog!.ui!.First<EventTopRevivalCtrlLvSelect>()!.StartLevelList;
    }

    void InDigestLvConfirmDialog(int event_revival_id, MEventObject row, PerformanceLevelListObject[] levels)
    {
        m_digestLvConfirmDialog ??= UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.None, Words.Ev_Dialog_Title22.Text(),
            EventTopRevivalCtrlLvConfirm.Path, UIDialog.Button.S_Ne_Po,
            Common.Btn_No.Text(), _ => m_digestLvConfirmDialog!.Out(_ => InDigestLvSelectDialog(event_revival_id, row)),
            Common.Btn_Yes.Text(), _ =>
                EventTopAPIManager.SelectPerformanceLevel(event_revival_id, row.event_id, levels, () => m_digestLvConfirmDialog!.Out()), App.UI.Front, Tag);
        m_digestLvConfirmDialog.ui!.First<EventTopRevivalCtrlLvConfirm>()!.SetStartLevel(row.event_id, row.program_id ?? 0, levels);
        m_digestLvConfirmDialog.In();
    }

    /// <summary>Every show begins at level 1, whatever was chosen before.</summary>
    void InDigestLvConfirmNoDialog(int event_revival_id, MEventObject row, PerformanceLevelListObject[] levels)
    {
        PerformanceLevelListObject[] first =
            [.. levels.Select(static one => new PerformanceLevelListObject { performance_id = one.performance_id, performance_level = 1 })];
        m_digestLvConfirmNoDialog ??= UIDialogManager.CreateSimple(UIDialog.Window.Middle, UIDialog.Icon.Caution, Words.Ev_Dialog_Title22.Text(),
            Words.Ev_Dialog_Text31.Text(), UIDialog.Button.S_Ne_Po,
            Common.Btn_No.Text(), _ => m_digestLvConfirmNoDialog!.Out(_ => InDigestLvSelectDialog(event_revival_id, row)), null, null,
            Common.Btn_Yes.Text(), _ =>
                EventTopAPIManager.SelectPerformanceLevel(event_revival_id, row.event_id, first, () => m_digestLvConfirmNoDialog!.Out()), App.UI.Front, Tag);
        m_digestLvConfirmNoDialog.In();
    }

    /// <param name="chosen">The player wants another encore.</param>
    public void InRevivalEvSelectDialog(Action chosen)
    {
        m_revivalEvSelectDialog ??= UIDialogManager.CreateSimple(UIDialog.Window.Middle, UIDialog.Icon.Caution, Words.Ev_Dialog_Title20.Text(),
            Words.Ev_Dialog_Text27.Text(), UIDialog.Button.L_Ne_Po,
            Common.Btn_Cancel.Text(), _ => m_revivalEvSelectDialog!.Out(), null, null,
            Common.EventChoice.Text(), _ => m_revivalEvSelectDialog!.Out(_ => chosen()), App.UI.Front, Tag);
        m_revivalEvSelectDialog.In();
    }
}
