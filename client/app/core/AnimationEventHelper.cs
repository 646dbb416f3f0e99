namespace Quorel.Core;

/// <summary>Passes the numbers that animation clips send on to <see cref="Event"/>.</summary>
public sealed class AnimationEventHelper : Component
{
    public Action<int>? Event { get; set; }

    /// <summary>Called by animation clips.</summary>
    public void playEvent(int index) => Event?.Invoke(index);
}
