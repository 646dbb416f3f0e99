namespace Quorel.Core;

public static class AnimatorExtensions
{
    /// <summary>Plays a state. A state that still runs is dropped, together with its callback.</summary>
    public static void Restart(this Animator animator, string state, Action? onEnd = null)
    {
        var helper = AnimatorHelper.Get(animator);
        helper.Stop();
        helper.Play(state, _ => onEnd?.Invoke());
    }
}
