namespace Quorel.Features.Story;

/// <summary>
/// Says that the story goes on in the next episode. After the first episode there is also a ticket, which the player
/// tears with a tap, or hole by hole with the finger.
/// </summary>
public sealed class StoryContinueMain : Component
{
    /// <summary>The time in the ticket's clip, in seconds, at which the last hole tears.</summary>
    public const float TearEndTime = 0.4f;

    /// <summary>The time in the ticket's clip, in seconds, at which the torn half has fallen.</summary>
    public const float FallEndTime = 1.3f;
    public const int HoleCount = 8;

    /// <summary>How far a finger moves to tear the whole ticket, in units.</summary>
    const float TearDistance = 170;

    /// <summary>How much higher the words stand when there is a ticket below them.</summary>
    const float WordsLift = 112;

    /// <summary>The sound of a hole that tears.</summary>
    const string TearCue = "se_story03";

    [Authored, Plays("In")] public Animator storyContinue = null!;
    [Authored, Plays("Off", "Tear")] Animator m_ticket = null!;
    [Authored] SceneObject m_words = null!;
    [Authored] TouchArea m_ticketStub = null!;
    [Authored] Label m_guestName = null!;
    /// <summary>How much of the ticket the finger has torn, from 0 to 1.</summary>
    float m_tornShare;
    bool m_isTorn;

    /// <summary>Whether the ticket is torn and has fallen.</summary>
    public bool IsOver => m_isTorn && (!m_ticket.Object.Active || m_ticket.Progress >= 1);

    protected override void Begin()
    {
        bool hasTicket = SysUser.Instance.main_tutorial_id == TutorialStep.Start;
        m_ticket.Object.Active = hasTicket;
        if (!hasTicket) return;
        m_words.Position += new Vector3(0, WordsLift, 0);
        m_guestName.Text = Stm_Ticket.Text(Label.EscapeColourCodes(SysUser.Instance.heroine_name ?? ""));
        var touches = TouchEvents.Of(m_ticketStub);
        touches.Click += _ => TearTicket();
        touches.Drag += (_, movement) =>
        {
            float distance = movement.Length() * Canvas.Current.UnitsPerPixel(m_ticketStub.Object);
            PullTicket(distance / TearDistance);
        };
    }

    public void TearTicket()
    {
        if (m_isTorn) return;
        m_isTorn = true;
        ShowTear();
    }

    void PullTicket(float addedShare)
    {
        if (m_isTorn) return;
        int previousTornHoles = (int)(m_tornShare * HoleCount);
        m_tornShare = Math.Min(m_tornShare + addedShare, 1);
        int tornHoles = (int)(m_tornShare * HoleCount);
        if (tornHoles > previousTornHoles) m_ticket.Object.CallMethod("PlaySe", TearCue);
        if (m_tornShare >= 1) TearTicket();
        else
        {
            ShowTear();
            m_ticket.Weight = 0; // the ticket moves with the finger, not with its clip
        }
    }

    void ShowTear()
    {
        float clipTime = m_tornShare * TearEndTime;
        m_ticket.Play("Tear", startProgress: clipTime / FallEndTime);
    }
}
