namespace Quorel.Features.Story.Staffroll;

/// <summary>Asks whoever taps on the way whether he wants to leave.</summary>
sealed class StaffRollDialogManager(Action stay, Action leave)
{
    UIDialogSimple? m_skipDialog;

    public void SkipIn()
    {
        m_skipDialog ??= CreateSkipDialog();
        m_skipDialog.In();
    }

    UIDialogSimple CreateSkipDialog() =>
        UIDialogManager.CreateSimple_CancelOK(UIDialog.Icon.Caution, Common.Skip_Confirm.Text(),
        Notice.Di_Dialog_Staffroll_Text01.Text(), _ => m_skipDialog!.Out(_ => stay()), _ =>
        {
            // Until the next screen stands.
            AppUICollider.On();
            m_skipDialog!.Out(_ => leave());
        }, App.UI.Front, AppSceneStaffRoll.TagName);
}
