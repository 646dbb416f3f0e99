namespace Quorel.Features.Duel.Widgets;

/// <summary>The stars between the flag and the end of the gauge, each where its points are.</summary>
public sealed class EtudeCtrlGaugeLine : Component
{
    /// <summary>From the flag to the left.</summary>
    [Authored] public float m_length;
    [Authored, Plays("Off", "In", "On")] Animator[] m_star = [];

    public void OnInit(DuelScore score)
    {
        for (int i = 0; i < m_star.Length; i++)
        {
            var star = m_star[i].Object;
            star.Active = i < score.Stars.Length;
            if (star.Active) star.Place = star.Place with { X = -m_length * score.PlaceOf(score.Stars[i]) };
        }
    }

    public void In(int star) => m_star[star].Restart("In");
    public void On(int star) => m_star[star].Restart("On");
}
