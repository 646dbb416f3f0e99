namespace Quorel.Features.Story.Staffroll;

/// <summary>Asks a player who taps during the credits whether he wants to leave.</summary>
sealed class StaffRollDialogManager(Action stay, Action leave)
{
    public void SkipIn() =>
        UIDialogManager.OfferChoice(UIDialog.Icon.Caution, Common.Skip_Confirm.Text(),
            Notice.Di_Dialog_Staffroll_Text01.Text(), new(SysString.Cancel, stay), new(SysString.OK, dialog =>
            {
                // Touches are off until the next screen is open.
                AppUICollider.BlockTouches();
                dialog.Out(_ => leave());
            }), AppSceneStaffRoll.TagName);
}
