namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>What is asked and told in the dressing room. Each window is made when it is first needed.</summary>
/// <param name="selected">Told the card that was picked for a role.</param>
/// <param name="start">Told how to close the question and go on.</param>
public sealed class PerformanceUnitSelDialogManager(PerformanceUnitSelManager play, Action<int> selected,
    Action<Action<Action>> start)
{
    public PerformanceUnitSelDialogMember Member { get; } = new(selected);
    public PerformanceUnitSelDialogStart Start { get; } = new(play.GetPlayConfirmString(), start);
    public PerformanceUnitSelDialogReward Reward { get; } = new();
    public PerformanceUnitSelDialogCast Cast { get; } = new(play.Cast);
    public PerformanceUnitSelDialogSynopsis Synopsis { get; } = new(play.Synopsis);
    public PerformanceUnitSelDialogOriCast OriCast { get; } = new();
    public PerformanceUnitSelDialogOriCastNot OriCastNot { get; } = new();
}
