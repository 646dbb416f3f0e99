namespace Quorel.Core;

/// <summary>Hands numbers that clips tell it to whoever listens.</summary>
public sealed class AnimationEventHelper : Component
{
    public Action<int>? Event { get; set; }

    /// <summary>Called by clips.</summary>
    public void playEvent(int index) => Event?.Invoke(index);
}
