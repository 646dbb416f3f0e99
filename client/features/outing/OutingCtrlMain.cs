namespace Quorel.Features.Outing;

/// <summary>
/// The controls over the stage of an outing: the place's name, five stamps, and buttons to hide all that and to skip.
/// </summary>
public sealed class OutingCtrlMain : Component
{
    /// <summary>Seconds before the scene's end at which the stage begins to darken, which takes just as long.</summary>
    const float Evening = 2;

    /// <summary>The parts of the controls, each of which moves in and out as a whole.</summary>
    [Authored] CommonAnimatorObject[] m_part = [];
    [Authored, Plays("Gauge_Off", "Gauge_On", "Gauge_Stay", "Gauge_Lost")] Animator[] m_ctrlSoloGauge = [];
    [Authored, Plays("GaugeResult_Off", "GaugeResult_Clear")] Animator m_ctrlAll = null!;
    [Authored, Plays("Off", "In", "Out")] Animator m_dusk = null!;
    [Authored] CommonButton m_btnHide = null!, m_btnSkip = null!;
    [Authored] Label m_place = null!;
    [Authored] SceneObject m_linkSdBalloon = null!;

    OutingMainTapArea m_tapArea = null!;
    Routine? m_gauge, m_evening;
    bool m_isHidden;
    int m_shown;

    /// <summary>Whether the stage has darkened for the evening.</summary>
    public bool IsDark => m_dusk.State == "In";

    /// <summary>The object that balloons are attached to.</summary>
    public SceneObject LinkSdBalloon => m_linkSdBalloon;

    public void OnInit(string place, OutingMainTapArea tapArea, Action onSkillDel)
    {
        (m_place.Text, m_tapArea) = (place, tapArea);
        m_btnHide.SetDelegate(_ =>
        {
            m_isHidden = true;
            Off();
            m_tapArea.Enable(ComeBack);
        });
        m_btnSkip.SetDelegate(_ =>
        {
            m_btnSkip.Object.Active = false;
            onSkillDel();
        });
        foreach (var part in m_part) part.Object.Active = false;
    }

    void ComeBack()
    {
        m_isHidden = false;
        m_tapArea.Disable();
        On();
    }

    void On()
    {
        foreach (var part in m_part) part.In(null, true);
    }

    void Off()
    {
        foreach (var part in m_part) part.Out(null, true);
    }

    /// <param name="seconds">The length of the scene. Stamps and evening follow the scene's own time, which
    /// <paramref name="now"/> returns, so that they also fit on slow devices.</param>
    public void OnStart(OutingMainManager.InnerOutingMainManager outing, float seconds, Func<float> now)
    {
        On();
        m_gauge = Run(GaugeStart(outing, now));
        m_evening = Run(Darken(seconds - Evening, now));
    }

    /// <summary>Shows the remaining stamps at once, when the scene is over or was skipped.</summary>
    public void OnEnd(OutingMainManager.InnerOutingMainManager outing)
    {
        m_gauge?.Stop();
        m_evening?.Stop();
        GaugeEnd(outing);
    }

    /// <summary>Removes the controls and lifts the darkness, for the way home.</summary>
    public void Leave()
    {
        if (m_isHidden) m_tapArea.Disable();
        // A part that has left is made inactive, so that a late tap can't bring it back.
        foreach (var part in m_part)
            if (m_isHidden) part.Object.Active = false;
            else part.Out(() => part.Object.Active = false, true);
        m_dusk.Restart("Out");
    }

    IEnumerator Darken(float at, Func<float> now)
    {
        while (now() < at) yield return null;
        m_dusk.Restart("In");
    }

    /// <summary>Sticks on one stamp after the other. When the outing fails, the last one comes off again.</summary>
    IEnumerator GaugeStart(OutingMainManager.InnerOutingMainManager outing, Func<float> now)
    {
        for (; m_shown < outing.Staying; m_shown++)
        {
            while (now() < outing.Comes(m_shown)) yield return null;
            m_ctrlSoloGauge[m_shown].Restart("Gauge_On");
            AppSceneOutingMain.Sound("se_Outing03");
        }
        if (outing.IsClear)
        {
            yield return Wait.Seconds(m_ctrlSoloGauge[^1].Length);
            Postmark();
        }
        else
        {
            while (now() < outing.Comes(m_shown)) yield return null;
            Lose(outing);
        }
    }

    void GaugeEnd(OutingMainManager.InnerOutingMainManager outing)
    {
        for (; m_shown < outing.Staying; m_shown++) m_ctrlSoloGauge[m_shown].Restart("Gauge_Stay");
        if (outing.IsClear && m_ctrlAll.State != "GaugeResult_Clear") Postmark();
        else if (!outing.IsClear && m_shown == outing.Staying) Lose(outing);
    }

    void Postmark()
    {
        m_ctrlAll.Restart("GaugeResult_Clear");
        AppSceneOutingMain.Sound("se_Outing04");
    }

    void Lose(OutingMainManager.InnerOutingMainManager outing)
    {
        m_ctrlSoloGauge[outing.Staying].Restart("Gauge_Lost");
        m_shown = outing.Staying + 1;
    }
}
