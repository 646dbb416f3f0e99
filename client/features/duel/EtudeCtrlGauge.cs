namespace Quorel.Features.Duel;

/// <summary>
/// Both gauges in their frame. Theirs grows from the middle to the right; ours grows to the left, in one part up to the flag and another one beyond
/// it, where the stars are.
/// </summary>
public sealed class EtudeCtrlGauge : Component
{
    [Authored, Plays("Off", "In", "On")] Animator m_frame = null!;
    [Authored] Sprite m_fillRival = null!, m_fillWon = null!, m_fillBeyond = null!;
    [Authored, Plays("Off", "On")] Animator m_mark = null!;
    [Authored, Plays("Off", "Loop")] Animator m_glint = null!;
    [Authored, Plays("Off", "In", "On")] Animator m_posy = null!;
    [Authored, Plays("Off", "In", "On")] Animator[] m_star = [];
    [Authored] SceneObject m_leadIcon = null!, m_guestIcon = null!;

    public void OnInit(DuelScore score)
    {
        (m_fillRival.Filled, m_fillWon.Filled, m_fillBeyond.Filled) = (0, 0, 0);
        SetActiveIcon(false, false);
        // It runs only as far as the gauge.
        m_glint.Object.Parent!.Size = new(score.Beyond, 1, 1);
        // Each star stands where its points are.
        float mark = m_mark.Object.Place.X, end = mark - m_fillBeyond.Width;
        for (int i = 0; i < m_star.Length; i++)
        {
            var star = m_star[i].Object;
            star.Active = i < score.Stars.Length;
            if (star.Active) star.Place = star.Place with { X = float.Lerp(mark, end, score.PlaceOf(score.Stars[i])) };
        }
    }

    public void Play(string state) => m_frame.Restart(state);

    /// <summary>Whose ad-lib has added to the gauge.</summary>
    public void SetActiveIcon(bool lead, bool guest) => (m_leadIcon.Active, m_guestIcon.Active) = (lead, guest);

    // From 0 to 1.
    public void SetGaugeEnemy(float filled) => m_fillRival.Filled = filled;
    public void SetGaugeMySelf01(float filled) => m_fillWon.Filled = filled;
    public void SetGaugeMySelf02(float filled) => m_fillBeyond.Filled = filled;

    /// <summary>The flag is reached; the part beyond it glints; a posy sticks to its end; a star is lit.</summary>
    public void AnimationGaugeWin() => m_mark.Restart("On");
    public void AnimationQuorelGauge() => m_glint.Restart("Loop");
    public void AnimationGaugeFull(string state) => m_posy.Restart(state);
    public void AnimationGaugeStep(int star, string state) => m_star[star].Restart(state);
}
