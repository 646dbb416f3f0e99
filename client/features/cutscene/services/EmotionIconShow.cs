namespace Quorel.Features.Cutscene.Services;

/// <summary>One sign over a head: it comes, stays and goes. What was given back is forgotten, since somebody else may have it.</summary>
sealed class EmotionIconShow
{
    readonly StateShow m_states = new();
    EmotionIconService? m_service;
    EmoIconScript? m_icon;

    public void Begin(FEmotionIconData data, EmotionIconService? service)
    {
        Drop();
        (m_service, m_icon) = (service, service?.GetScript(data));
        if (m_icon != null) m_states.Play(m_icon.ctrlFukiBaseAnimator, Name("In"), Name("On"));
    }

    public void Sync(float seconds) => m_states.Sync(seconds);

    public void End()
    {
        if (m_icon != null) m_states.End(Name("Off"), m_service!, m_service!.Remove, m_icon.Object);
        m_icon = null;
    }

    public void Drop()
    {
        if (m_icon != null) m_service!.Remove(m_icon.Object);
        m_icon = null;
        m_states.Drop();
    }

    string Name(string state) => $"{m_icon!.ctrlFukiBaseAnimator.States?.Name}_{state}";
}
