namespace Quorel.Engine.Widgets;

/// <summary>Lets everything on its object and below fade together.</summary>
public sealed class Opacity : Component
{
    /// <summary>Grows whenever an opacity changes, comes, goes or moves under another parent.</summary>
    static int s_version;
    float m_value = 1, m_total;
    int m_totalVersion = -1;

    /// <summary>How strongly the object and everything below it is seen: not at all at 0, in full at 1.</summary>
    [Authored]
    public float Value
    {
        get => m_value;
        set
        {
            if (m_value == value) return;
            m_value = value;
            s_version++;
            Redraw(Object);
        }
    }

    /// <summary>
    /// The own value times those of all opacities above. Each widget below asks for it whenever it is drawn anew.
    /// </summary>
    public float Total
    {
        get
        {
            if (m_totalVersion != s_version)
            {
                m_total = m_value * (Object.Parent?.FindAbove<Opacity>()?.Total ?? 1);
                m_totalVersion = s_version;
            }
            return m_total;
        }
    }

    protected override void Made() => ChangeNesting();
    protected override void Gone() => ChangeNesting();
    protected internal override void OnParentChanged() => s_version++;

    void ChangeNesting()
    {
        s_version++;
        Canvas.Current.ChangeNesting(Object);
    }

    static void Redraw(SceneObject thing)
    {
        if (!thing.ActiveInScene) return;
        for (int i = 0; i < thing.Components.Count; i++) (thing.Components[i] as Widget)?.Redraw();
        for (int i = 0; i < thing.Children.Count; i++) Redraw(thing.Children[i]);
    }
}
