namespace Quorel.Features.Outing;

/// <summary>
/// The controls over the stage of an outing: the place's name, five stamps, and buttons to hide all that and to skip.
/// </summary>
public sealed class OutingCtrlMain : Component
{
    /// <summary>Seconds before the scene's end at which the stage begins to darken, which takes just as long.</summary>
    const float DarkenDuration = 2;

    /// <summary>The parts of the controls, each of which moves in and out as a whole.</summary>
    [Authored] CommonAnimatorObject[] m_part = [];

    /// <summary>The five places for stamps, from the left.</summary>
    [Authored, Plays("Gauge_Off", "Gauge_On", "Gauge_Stay", "Gauge_Lost")] Animator[] m_stampPlaces = [];

    [Authored, Plays("GaugeResult_Off", "GaugeResult_Clear")] Animator m_ctrlAll = null!;
    [Authored, Plays("Off", "In", "Out")] Animator m_dusk = null!;
    [Authored] CommonButton m_btnHide = null!, m_btnSkip = null!;
    [Authored] Label m_place = null!;
    [Authored] SceneObject m_linkSdBalloon = null!;

    OutingMainTapArea m_tapArea = null!;

    /// <summary>The running routine that adds one stamp after another.</summary>
    Routine? m_gauge;
    Routine? m_darkenRoutine;
    bool m_areControlsHidden;
    int m_shownStampCount;

    /// <summary>Whether the stage has darkened at the end of the scene.</summary>
    public bool HasStageDarkened => m_dusk.State == "In";

    /// <summary>The object that balloons are attached to.</summary>
    public SceneObject LinkSdBalloon => m_linkSdBalloon;

    public void OnInit(string place, OutingMainTapArea tapArea, Action onSkip)
    {
        m_place.Text = place;
        m_tapArea = tapArea;
        m_btnHide.SetDelegate(_ =>
        {
            m_areControlsHidden = true;
            Off();
            m_tapArea.Enable(ShowControlsAgain);
        });
        m_btnSkip.SetDelegate(_ =>
        {
            m_btnSkip.Object.Active = false;
            onSkip();
        });
        foreach (var part in m_part) part.Object.Active = false; // until the scene begins
    }

    void ShowControlsAgain()
    {
        m_areControlsHidden = false;
        m_tapArea.Disable();
        On();
    }

    void On()
    {
        foreach (var part in m_part) part.In(finishDel: null, thenAllowsTouches: true);
    }

    void Off()
    {
        foreach (var part in m_part) part.Out(finishDel: null, thenAllowsTouches: true);
    }

    /// <param name="seconds">The length of the scene. The stamps and the darkening follow the scene's own time, which
    /// <paramref name="getSceneTime"/> returns, so that they also fit on slow devices.</param>
    public void OnStart(OutingMainManager.InnerOutingMainManager outing, float seconds, Func<float> getSceneTime)
    {
        On();
        m_gauge = Run(GaugeStart(outing, getSceneTime)); // sticks the stamps on
        m_darkenRoutine = Run(Darken(startTime: seconds - DarkenDuration, getSceneTime));
    }

    /// <summary>Shows the remaining stamps at once, when the scene is over or was skipped.</summary>
    public void OnEnd(OutingMainManager.InnerOutingMainManager outing)
    {
        m_gauge?.Stop();
        m_darkenRoutine?.Stop();
        GaugeEnd(outing);
    }

    /// <summary>Removes the controls and lifts the darkness, for the way home.</summary>
    public void Leave()
    {
        if (m_areControlsHidden) m_tapArea.Disable();
        // A part that has left is made inactive, so that a late tap can't bring it back.
        foreach (var part in m_part)
            if (m_areControlsHidden) part.Object.Active = false;
            else part.Out(() => part.Object.Active = false, thenAllowsTouches: true);
        m_dusk.Restart("Out"); // the stage becomes bright again
    }

    IEnumerator Darken(float startTime, Func<float> getSceneTime)
    {
        while (getSceneTime() < startTime) yield return null;
        m_dusk.Restart("In"); // the stage becomes dark
    }

    /// <summary>Sticks on one stamp after the other. When the outing fails, the last one comes off again.</summary>
    IEnumerator GaugeStart(OutingMainManager.InnerOutingMainManager outing, Func<float> getSceneTime)
    {
        for (; m_shownStampCount < outing.KeptStampCount; m_shownStampCount++)
        {
            while (getSceneTime() < outing.GetStampTime(m_shownStampCount)) yield return null;
            m_stampPlaces[m_shownStampCount].Restart("Gauge_On");
            AppSceneOutingMain.PlaySound(AppSceneOutingMain.GaugeRiseCue);
        }
        if (outing.IsClear)
        {
            yield return Wait.Seconds(m_stampPlaces[^1].Length);
            ShowClearStamp();
        }
        else
        {
            while (getSceneTime() < outing.GetStampTime(m_shownStampCount)) yield return null;
            RemoveLastStamp(outing);
        }
    }

    void GaugeEnd(OutingMainManager.InnerOutingMainManager outing)
    {
        for (; m_shownStampCount < outing.KeptStampCount; m_shownStampCount++)
            m_stampPlaces[m_shownStampCount].Restart("Gauge_Stay");
        if (outing.IsClear && m_ctrlAll.State != "GaugeResult_Clear") ShowClearStamp();
        else if (!outing.IsClear && m_shownStampCount == outing.KeptStampCount) RemoveLastStamp(outing);
    }

    void ShowClearStamp()
    {
        m_ctrlAll.Restart("GaugeResult_Clear");
        AppSceneOutingMain.PlaySound(AppSceneOutingMain.CountEndCue);
    }

    void RemoveLastStamp(OutingMainManager.InnerOutingMainManager outing)
    {
        m_stampPlaces[outing.KeptStampCount].Restart("Gauge_Lost");
        m_shownStampCount = outing.KeptStampCount + 1; // with the stamp that has come off
    }
}
