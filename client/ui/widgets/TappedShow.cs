namespace Quorel.Ui.Widgets;

/// <summary>A show that a tap cuts short, and that waits for taps.</summary>
public abstract class TappedShow : Component
{
    bool m_tapped;

    protected void Tap() => m_tapped = true;

    /// <summary>Lets these steps run to their end, or until a tap.</summary>
    public IEnumerator Skippable(IEnumerator steps)
    {
        m_tapped = false;
        var run = Run(steps);
        while (!m_tapped && run.Waiting) yield return null;
        run.Stop();
    }

    public IEnumerator UntilTap()
    {
        m_tapped = false;
        while (!m_tapped) yield return null;
    }
}
