namespace Quorel.Features.Cutscene.Services;

/// <summary>One balloon from its first state to its last. What was given back is forgotten, since somebody else may have it.</summary>
sealed class BalloonShow
{
    readonly StateShow m_states = new();
    MessageService? m_service;
    BalloonScript? m_balloon;
    string m_last = "";

    public void Begin(FMessageData data, MessageService? service)
    {
        Drop();
        (m_service, m_balloon) = (service, service?.GetScript(data));
        if (m_balloon == null) return;
        string[] states = data.m_action.ToString().Split('_');
        m_last = states[1];
        m_states.Play(m_balloon.ctrlBalloonAnimator, states[0]);
    }

    public void Sync(float seconds) => m_states.Sync(seconds);

    public void End()
    {
        if (m_balloon != null) m_states.End(m_last, m_service!, m_service!.Remove, m_balloon.Object);
        m_balloon = null;
    }

    public void Drop()
    {
        if (m_balloon != null) m_service!.Remove(m_balloon.Object);
        m_balloon = null;
        m_states.Drop();
    }
}
