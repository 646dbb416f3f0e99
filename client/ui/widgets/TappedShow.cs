namespace Quorel.Ui.Widgets;

/// <summary>The base of animated scenes that a tap cuts short, and that wait for taps.</summary>
public abstract class TappedShow : Component
{
    bool m_acceptsTap, m_wasTapped;

    /// <summary>Called for every tap. A tap that changes something makes a sound.</summary>
    protected void Tap()
    {
        if (!m_acceptsTap || m_wasTapped) return;
        m_wasTapped = true;
        AppBasicCueSheet.ClickPlay();
    }

    /// <summary>Runs a routine to its end, or until a tap.</summary>
    public IEnumerator RunUntilTap(IEnumerator steps)
    {
        (m_acceptsTap, m_wasTapped) = (true, false);
        var routine = Run(steps);
        while (!m_wasTapped && routine.IsPending) yield return null;
        routine.Stop();
        m_acceptsTap = false;
    }

    public IEnumerator WaitForTap()
    {
        (m_acceptsTap, m_wasTapped) = (true, false);
        while (!m_wasTapped) yield return null;
        m_acceptsTap = false;
    }
}
