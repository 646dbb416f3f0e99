namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>The dialogs of the dressing room, where a show is cast.</summary>
/// <param name="selected">Called with the card that the player picks for a role.</param>
/// <param name="start">Called when the player wants to start, with the method that closes the question and then runs
/// what it is given.</param>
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
