namespace Quorel.Features.Duel.Widgets;

/// <summary>The word that appears for each star. It is invisible at its end, and needn't be removed.</summary>
public sealed class EtudeMainBonus : Component
{
    [Authored, Plays("InOut")] Animator m_animator = null!;

    public void In() => m_animator.Restart("InOut");
}

/// <summary>The flag at the points that win.</summary>
public sealed class EtudeCtrlBordMark : Component
{
    [Authored, Plays("Off", "On")] Animator m_animator = null!;

    /// <summary>
    /// Makes the flag swing once. It doesn't swing again when the gauge, which the player has seen growing, is set to
    /// its end once more.
    /// </summary>
    public void On() => m_animator.Play("On"); // the flag at the points that win swings
}

/// <summary>The button that leads to the end of the duel.</summary>
public sealed class EtudeCtrlBtnSet : Component
{
    [Authored, Plays("Off", "In", "On", "Out")] Animator m_animator = null!;
    [Authored] CommonButton m_button = null!;

    public void SetClick(Action click) => m_button.SetDelegate(_ => click());
    public void In() => m_animator.Restart("In");
    public void On() => m_animator.Restart("On");
    public void Out() => m_animator.Restart("Out");
}

/// <summary>The posy that the audience throws when the gauge is full.</summary>
public sealed class EtudeCtrlFlowerL : Component
{
    [Authored, Plays("Off", "In", "On")] Animator m_animator = null!;

    public void In() => m_animator.Restart("In");
    public void On() => m_animator.Restart("On");
}

/// <summary>The stars between the flag and the end of the gauge, each where its points are.</summary>
public sealed class EtudeCtrlGaugeLine : Component
{
    /// <summary>The distance from the flag, which marks the points that win, to the left end of the gauge.</summary>
    [Authored] public float m_length;
    [Authored, Plays("Off", "In", "On")] Animator[] m_star = [];

    public void OnInit(DuelScore score)
    {
        for (int i = 0; i < m_star.Length; i++)
        {
            var star = m_star[i].Object;
            star.Active = i < score.StarPoints.Length;
            if (!star.Active) continue;
            float distanceFromFlag = m_length * score.GetBonusProgress(score.StarPoints[i]);
            star.Position = star.Position with { X = -distanceFromFlag };
        }
    }

    public void In(int star) => m_star[star].Restart("In");
    public void On(int star) => m_star[star].Restart("On");
}

/// <summary>The icons that show whose ad-lib has added to the gauge.</summary>
public sealed class EtudeCtrlIcon : Component
{
    [Authored] SceneObject m_ctrlLeadIcon = null!, m_ctrlGuestIcon = null!;

    public void SetActiveIcon(bool hasLead, bool hasGuest)
    {
        m_ctrlLeadIcon.Active = hasLead;
        m_ctrlGuestIcon.Active = hasGuest;
    }
}

/// <summary>A line that says why there are more points than expected.</summary>
public sealed class EtudeCtrlInfo : Component
{
    [Authored] Label m_label = null!;

    public void SetActive(bool isShown) => Object.Active = isShown;
    public void SetLabel(string text)
    {
        m_label.Text = text;
        m_label.ShrinkToFit();
    }
}

/// <summary>The name of a troupe, which unrolls below the gauge.</summary>
public sealed class EtudeCtrlPlate : Component
{
    [Authored, Plays("Off", "In", "On")] Animator m_animator = null!;
    [Authored] EtudePlate m_plate = null!;

    public void OnInit(string name) => m_plate.SetLabel(name);
    public void In() => m_animator.Restart("In");
    public void On() => m_animator.Restart("On");
}

/// <summary>A glint that runs through the part of the player's gauge beyond the points that win.</summary>
public sealed class EtudeCtrlQuorelGauge : Component
{
    [Authored, Plays("Off", "Loop")] Animator m_animator = null!;

    /// <param name="progress">How much of that part the points fill, from 0 to 1. The glint runs no further.</param>
    public void OnInit(float progress) => Object.Scale = new(progress, 1, 1);
    public void In() => m_animator.Play("Loop");
}

/// <summary>The paper on which the points are counted.</summary>
public sealed class EtudeCtrlResult : Component
{
    [Authored, Plays("Off", "In", "Out")] Animator m_animator = null!;

    /// <summary>Moves the paper in and waits until it is there.</summary>
    public IEnumerator In() => Play("In");
    public IEnumerator Out() => Play("Out");

    IEnumerator Play(string state)
    {
        m_animator.Restart(state);
        yield return Wait.Seconds(m_animator.Length);
    }
}

/// <summary>One coloured part of a gauge.</summary>
public sealed class EtudeGauge : Component
{
    [Authored] Sprite m_sprite = null!;

    /// <param name="progress">How full the part is, from 0 to 1.</param>
    public void SetGauge(float progress) => m_sprite.Filled = progress;
}

/// <summary>A ribbon with the name of a troupe.</summary>
public sealed class EtudePlate : Component
{
    [Authored] Label m_label = null!;

    public void SetLabel(string text) => m_label.Text = text;
}

/// <summary>The whole screen as a touch area, for taps that skip a part of the duel or clap.</summary>
public sealed class EtudeTapArea : Component
{
    [Authored] TouchArea m_collider = null!;

    public void SetClick(Action click) => TouchEvents.Of(m_collider).Click = _ => click();
}
