using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater;

/// <summary>What is asked and told in the dressing room. Each window is made when it is first needed.</summary>
/// <param name="selected">Told the card that was picked for a role.</param>
/// <param name="start">Told how to close the question and go on.</param>
public sealed class PerformanceUnitSelDialogManager(PerformanceUnitSelManager play, Action<int> selected, Action<Action<Action>> start)
{
    public PerformanceUnitSelDialogMember Member { get; } = new(selected);
    public PerformanceUnitSelDialogStart Start { get; } = new(play.GetPlayConfirmString(), start);
    public PerformanceUnitSelDialogReward Reward { get; } = new();
    public PerformanceUnitSelDialogNotes Cast { get; } = new(Words.Sh_Dialog_Title02, AppScenePerformanceUnitSel.CastPath, play.Cast);
    public PerformanceUnitSelDialogNotes Synopsis { get; } = new(Words.Sh_Dialog_Title03, AppScenePerformanceUnitSel.SynopsisPath, [play.Synopsis]);
    public PerformanceUnitSelDialogOriCast OriCast { get; } = new(UIDialog.Icon.Info, Words.Sh_Dialog_Title05, Words.Sh_Dialog_Text02);
    public PerformanceUnitSelDialogOriCast OriCastNot { get; } = new(UIDialog.Icon.Caution, Words.Sh_Dialog_Title06, Words.Sh_Dialog_Text03);
}
