namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>The dialogs of the dressing room, where a show is cast.</summary>
/// <param name="onSelected">Called with the card that the player picks for a role.</param>
/// <param name="onStart">Called when the player wants to start, with the method that closes the question and then runs
/// what it is given.</param>
public sealed class PerformanceUnitSelDialogManager(PerformanceUnitSelManager manager,
    Action<int> onSelected, Action<Action<Action>> onStart)
{
    public PerformanceUnitSelDialogMember Member { get; } = new(onSelected);
    public PerformanceUnitSelDialogStart Start { get; } = new(manager.GetPlayConfirmString(), onStart);
    public PerformanceUnitSelDialogReward Reward { get; } = new();
    public PerformanceUnitSelDialogCast Cast { get; } = new(manager.Cast);
    public PerformanceUnitSelDialogSynopsis Synopsis { get; } = new(manager.Synopsis);
    public PerformanceUnitSelDialogOriCast OriCast { get; } = new();
    public PerformanceUnitSelDialogOriCastNot OriCastNot { get; } = new();
}
