namespace Quorel.Ui.Widgets;

/// <summary>A show that a tap cuts short, and that waits for taps.</summary>
public abstract class TappedShow : Component
{
    bool m_waits, m_tapped;

    /// <summary>A tap that changes something is heard.</summary>
    protected void Tap()
    {
        if (!m_waits || m_tapped) return;
        m_tapped = true;
        AppBasicCueSheet.ClickPlay();
    }

    /// <summary>Lets these steps run to their end, or until a tap.</summary>
    public IEnumerator Skippable(IEnumerator steps)
    {
        (m_waits, m_tapped) = (true, false);
        var run = Run(steps);
        while (!m_tapped && run.Waiting) yield return null;
        run.Stop();
        m_waits = false;
    }

    public IEnumerator UntilTap()
    {
        (m_waits, m_tapped) = (true, false);
        while (!m_tapped) yield return null;
        m_waits = false;
    }
}
