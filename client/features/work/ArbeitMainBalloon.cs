namespace Quorel.Features.Work;

/// <summary>What one of the two says.</summary>
public sealed class ArbeitMainBalloon : CommonAnimatorObject
{
    [Authored] Label m_text = null!, m_speaker = null!;

    public void Set(string name, string text) => (m_speaker.Text, m_text.Text) = (name, text);

    public void Say()
    {
        Object.Active = true;
        In(null, true);
    }

    public void Leave()
    {
        if (Object.Active) Out(() => Object.Active = false, true);
    }
}
