namespace Quorel.Features.Story;

/// <summary>
/// Says that the story goes on in the next episode. After the first episode there is also a ticket, which the player
/// tears with a tap, or hole by hole with the finger.
/// </summary>
public sealed class StoryContinueMain : Component
{
    /// <summary>Seconds of the clip until the last hole tears.</summary>
    public const float Torn = 0.4f;

    /// <summary>Seconds of the clip until the torn half has fallen.</summary>
    public const float Fallen = 1.3f;
    public const int Holes = 8;

    /// <summary>How far a finger moves to tear the whole ticket, in units.</summary>
    const float Way = 170;

    [Authored, Plays("In")] public Animator storyContinue = null!;
    [Authored, Plays("Off", "Tear")] Animator m_ticket = null!;
    [Authored] SceneObject m_words = null!;
    [Authored] TouchArea m_stub = null!;
    [Authored] Label m_guest = null!;
    float m_pulled;
    bool m_torn;

    /// <summary>Whether the ticket is torn and has fallen.</summary>
    public bool IsOver => m_torn && (!m_ticket.Object.Active || m_ticket.Progress >= 1);

    protected override void Begin()
    {
        if (!(m_ticket.Object.Active = SysUser.Instance.main_tutorial_id == TutorialStep.Start)) return;
        m_words.Place += new Vector3(0, 112, 0);
        m_guest.Text = Stm_Ticket.Text(Label.AsWritten(SysUser.Instance.heroine_name ?? ""));
        var touches = TouchEvents.Of(m_stub);
        touches.Click += _ => Tear();
        touches.Drag += (_, way) => Pull(way.Length() * Canvas.Current.UnitsPerPixel(m_stub.Object) / Way);
    }

    public void Tear()
    {
        if (m_torn) return;
        m_torn = true;
        Open();
    }

    void Pull(float part)
    {
        if (m_torn) return;
        int hole = (int)(m_pulled * Holes);
        m_pulled = Math.Min(m_pulled + part, 1);
        if ((int)(m_pulled * Holes) > hole) m_ticket.Object.Tell("PlaySe", "se_story03");
        if (m_pulled >= 1) Tear();
        else
        {
            Open();
            m_ticket.Weight = 0;
        }
    }

    void Open() => m_ticket.Play("Tear", m_pulled * Torn / Fallen);
}
