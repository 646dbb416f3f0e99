namespace Quorel.Core;

/// <summary>Notices outside the game. They stand as a component beside the screen manager.</summary>
public interface IStaminaNotices
{
    /// <param name="id">1 for full LP, 2 for full SP.</param>
    void LocalPushReservation(int seconds, int id);
    void LocalPushCancel(int id);
}
