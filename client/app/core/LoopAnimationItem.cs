namespace Quorel.Core;

/// <summary>Brings all animators of its tree into step with others.</summary>
public sealed class LoopAnimationItem : Component
{
    public void Init(LoopAnimationManager? manager)
    {
        if (manager == null) return;
        foreach (var animator in Object.All<Animator>()) animator.Object.GetOrAdd<LoopAnimation>().Init(manager);
    }
}
