namespace Quorel.Engine.Widgets;

/// <summary>Lets everything on its object and below fade together.</summary>
public sealed class Opacity : Component
{
    float m_value = 1;

    /// <summary>How strongly the object and everything below it is seen: not at all at 0, in full at 1.</summary>
    [Authored]
    public float Value
    {
        get => m_value;
        set
        {
            if (m_value == value) return;
            m_value = value;
            Redraw(Object);
        }
    }

    /// <summary>The own value times those of all opacities above.</summary>
    public float Total => m_value * (Object.Parent?.FindAbove<Opacity>()?.Total ?? 1);

    protected override void Made() => Canvas.RejoinDrawLists(Object);
    protected override void Gone() => Canvas.RejoinDrawLists(Object);

    static void Redraw(SceneObject thing)
    {
        if (!thing.ActiveInScene) return;
        for (int i = 0; i < thing.Components.Count; i++) (thing.Components[i] as Widget)?.Redraw();
        for (int i = 0; i < thing.Children.Count; i++) Redraw(thing.Children[i]);
    }
}
