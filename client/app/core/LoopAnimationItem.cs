namespace Quorel.Core;

/// <summary>Keeps all animators of its object's tree in step with loops of other objects.</summary>
public sealed class LoopAnimationItem : Component
{
    public void Init(LoopAnimationManager? manager)
    {
        if (manager == null) return;
        foreach (var animator in Object.FindAll<Animator>()) animator.Object.GetOrAdd<LoopAnimation>().Init(manager);
    }
}
