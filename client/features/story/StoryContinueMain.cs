namespace Quorel.Features.Story;

/// <summary>Says that it goes on in the next episode. After the very first one there is a ticket to tear.</summary>
public sealed class StoryContinueMain : Component
{
    [Authored, Plays("In")] public Animator storyContinue = null!;
    [Authored, Plays("Off", "Tear")] Animator m_ticket = null!;
    bool m_torn;

    protected override void Begin() =>
        m_ticket.Object.Active = SysUser.Instance.main_tutorial_id == TutorialStep.Start;

    /// <returns>False until the torn half has fallen.</returns>
    public bool Tear()
    {
        if (!m_ticket.Object.Active) return true;
        if (!m_torn) m_ticket.Restart("Tear");
        m_torn = true;
        return m_ticket.Progress >= 1;
    }
}
