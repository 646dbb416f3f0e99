using System.Collections;

namespace Quorel.Features.Outing;

/// <summary>Over the stage: where we are, five stamps, and the buttons to hide all that and to skip the scene.</summary>
public sealed class OutingCtrlMain : Component
{
    public const string Path = "Prefab/UI/OutingMain/OutingMain";

    /// <summary>Each comes and goes as a whole.</summary>
    [Authored] CommonAnimatorObject[] m_part = [];
    [Authored, Plays("Gauge_Off", "Gauge_On", "Gauge_Stay", "Gauge_Lost")] Animator[] m_stamp = [];
    [Authored, Plays("GaugeResult_Off", "GaugeResult_Clear")] Animator m_total = null!;
    [Authored] CommonButton m_btnHide = null!, m_btnSkip = null!;
    [Authored] TouchArea m_tapArea = null!;
    [Authored] Label m_place = null!;
    [Authored] SceneObject m_linkSdBalloon = null!;

    Action m_tap = null!;
    bool m_isHidden;
    int m_shown;

    /// <summary>What balloons hang on.</summary>
    public SceneObject LinkSdBalloon => m_linkSdBalloon;
    public string SpotName => m_place.Text;

    public void OnInit(string place, Action skip, Action tap)
    {
        (m_place.Text, m_tap) = (place, tap);
        m_btnHide.SetDelegate(_ => Hide(true));
        m_btnSkip.SetDelegate(_ =>
        {
            m_btnSkip.Object.Active = false;
            skip();
        });
        TouchEvents.Of(m_tapArea).Click = _ => Tapped();
        foreach (var part in m_part) part.Object.Active = false;
    }

    void Tapped()
    {
        if (m_isHidden) Hide(false);
        else m_tap();
    }

    void Hide(bool hide)
    {
        m_isHidden = hide;
        Move(!hide);
    }

    void Move(bool comes)
    {
        foreach (var part in m_part)
            if (comes) part.In(null, true);
            else part.Out(null, true);
    }

    public void OnStart() => Move(true);

    public void OnEnd()
    {
        if (!m_isHidden) Move(false);
        m_isHidden = false;
    }

    /// <summary>Sticks one on after the other. On a bad day the last one comes off again.</summary>
    public IEnumerator GaugeStart(OutingGauge gauge)
    {
        yield return Wait.Seconds(gauge.Start);
        for (; m_shown < gauge.Stamps; m_shown++)
        {
            yield return Wait.Seconds(gauge.Each);
            m_stamp[m_shown].Restart("Gauge_On");
            AppSceneOutingMain.Sound("se_Outing03");
        }
        if (gauge.IsClear) Postmark();
        else
        {
            yield return Wait.Seconds(gauge.Each);
            Lose(gauge);
        }
    }

    /// <summary>All that hasn't come yet, at once: the scene was skipped.</summary>
    public void GaugeEnd(OutingGauge gauge)
    {
        bool whole = m_shown == gauge.Stamps;
        for (; m_shown < gauge.Stamps; m_shown++) m_stamp[m_shown].Restart("Gauge_Stay");
        if (gauge.IsClear && !whole) Postmark();
        else if (!gauge.IsClear && m_shown == gauge.Stamps) Lose(gauge);
    }

    void Postmark()
    {
        m_total.Restart("GaugeResult_Clear");
        AppSceneOutingMain.Sound("se_Outing04");
    }

    void Lose(OutingGauge gauge)
    {
        m_stamp[gauge.Stamps].Restart("Gauge_Lost");
        m_shown = gauge.Stamps + 1;
    }
}

/// <summary>Belts of cloth in the colours of the season, which hide the stage until everybody stands.</summary>
public sealed class OutingCtrlStartMask : Component
{
    public const string Path = "Prefab/UI/OutingMain/OutingMain_StartMask";

    [Authored, Plays("On", "Out")] Animator m_startMask = null!;
    [Authored] CtrlBelt[] m_belt = [];
    [Authored] public Colour[] m_seasons = [];

    public void SetStartMask(StartMaskData? look)
    {
        if (look == null) return;
        for (int i = 0; i < m_belt.Length; i++) m_belt[i].Show(i % 2 == 0 ? look.oddData : look.evenData, look.spriteLogo, m_seasons[Math.Clamp((int)look.season, 1, m_seasons.Length) - 1]);
    }

    public IEnumerator Leave()
    {
        m_startMask.Restart("Out");
        yield return Wait.Seconds(m_startMask.Length);
        Object.Active = false;
    }
}

public sealed class CtrlBelt : Component
{
    [Authored] Sprite[] m_base = [], m_mark = [], m_second = [];
    [Authored] Sprite? m_logo;

    public void Show(StartMaskSingleData look, string logo, Colour colour)
    {
        foreach (var cloth in m_base) (cloth.Name, cloth.Tint) = (look.spriteBase, colour);
        foreach (var mark in m_mark) mark.Name = look.spriteMark;
        foreach (var mark in m_second) mark.Name = look.spriteMark2;
        if (m_logo != null) m_logo.Name = logo;
    }
}

/// <summary>"Cleared" drops onto a string; "Not quite" is let down slowly.</summary>
public sealed class OutingCtrlResultClear : Component
{
    public const string PathClear = "Prefab/UI/OutingMain/OutingMain_ResultClear", PathFailure = "Prefab/UI/OutingMain/OutingMain_ResultFailure";

    [Authored, Plays("In", "Out")] Animator m_word = null!;
    [Authored] Label m_label = null!;
    bool m_isOut;

    public IEnumerator In(string spot)
    {
        m_label.Text = spot;
        m_word.Restart("In");
        yield return Wait.Seconds(m_word.Length);
    }

    public void Out()
    {
        if (!m_isOut) m_word.Restart("Out");
        m_isOut = true;
    }
}

/// <summary>The ship's horn: an extra outing.</summary>
public sealed class OutingCtrlCutIn : Component
{
    public const string Path = "Prefab/UI/OutingMain/OutingMain_OutingCutin";

    [Authored, Plays("Cutin_In")] Animator m_cutIn = null!;
    [Authored] Sprite m_belt = null!;
    [Authored] public Colour[] m_seasons = [];

    public IEnumerator In(int season)
    {
        m_belt.Tint = m_seasons[Math.Clamp(season, 1, m_seasons.Length) - 1];
        m_cutIn.Restart("Cutin_In");
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetDigestSe().cueSheetName)?.playSe("se_Digest11");
        yield return Wait.Seconds(m_cutIn.Length);
    }
}
