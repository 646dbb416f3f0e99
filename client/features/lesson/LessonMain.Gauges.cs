using Quorel.Ui.People;
using Kind = Quorel.Features.Lesson.LessonLog.PerformanceType;

namespace Quorel.Features.Lesson;

// The gauges of a lesson: experience, the partner's closeness, and the steam that grows with every turn.
public sealed partial class LessonMain
{
    /// <summary>The steps of the steam gauge, which has five lamps, and the points in a step.</summary>
    const int SteamSteps = 10, StepsPerLamp = 2, PointsPerStep = 10;

    /// <summary>The share of the experience gauge that fills in a second.</summary>
    const float FillSpeed = 0.8f;

    /// <summary>The points of closeness that the partner's gauge gains in a second.</summary>
    const float ClosenessFillSpeed = FillSpeed * 20;

    [Authored] Sprite m_expGauge = null!, m_closeGauge = null!;
    [Authored] Label m_expText = null!, m_closeText = null!, m_rankText = null!;

    /// <summary>Hearts on the gauge, where a partner has something to tell.</summary>
    [Authored] Sprite[] m_closeMark = [];

    /// <summary>The lamps of the steam gauge, from left to right.</summary>
    [Authored] Sprite[] m_steamLamps = [];
    [Authored, Plays("Color_Base", "Color_Loop")] Animator m_ctrlInfoCtrlTensionAnimation = null!;

    /// <summary>Signs that fly from the notebook to a gauge, several at a time.</summary>
    [Authored] FlyingSign[] m_flyer = [];

    /// <summary>The rank that the player was last told of.</summary>
    int m_rankBefore;
    int m_closeness, _myTensionValue, _myTensionGaugeLevel, m_shownPercent = -1, m_shownCloseness = -1;
    float m_rankInGauge, m_targetRank, m_closenessInGauge;
    bool m_isSteamFilling, m_isInFullSteamTurn;

    /// <summary>The points of steam, up to <see cref="SteamSteps"/> times <see cref="PointsPerStep"/>.</summary>
    int SteamPoints
    {
        get => _myTensionValue;
        set => _myTensionValue = value;
    }

    /// <summary>The steps that the steam gauge shows.</summary>
    int SteamLevel
    {
        get => _myTensionGaugeLevel;
        set => _myTensionGaugeLevel = value;
    }

    /// <summary>The lit lamps of the steam gauge. At full steam each stands for a turn that is left.</summary>
    int LitLampCount => SteamLevel / StepsPerLamp;

    bool IsFullSteam => SteamLevel >= SteamSteps || m_isInFullSteamTurn;

    /// <summary>Whether only one lamp of the steam gauge is dark.</summary>
    bool IsSteamAlmostFull => !m_isInFullSteamTurn && SteamLevel is >= SteamSteps - StepsPerLamp and < SteamSteps;

    /// <summary>Whether a gain still moves into its gauge.</summary>
    bool AreGaugesRising =>
        m_isSteamFilling || m_isFullSteamStarting
            || m_rankInGauge < m_targetRank || m_closenessInGauge < m_closeness
            || Array.Exists(m_flyer, static sign => sign.IsFlying);

    void InitGauges()
    {
        var resumeAnswer = Screen.IsResumed ? ApiCommManager.Instance!.DataStoreReader.LessonResume?.body : null;
        int fullSteamTurnsLeft = SysUser.Instance.u_status?.remaining_actorshigh ?? 0;
        if (resumeAnswer is { next_lesson_count: > 0 })
        {
            _dropCardCount = resumeAnswer.drop_card_count;
            _dropItemCount = resumeAnswer.drop_item_count;
            TurnsPassed = resumeAnswer.next_lesson_count - 1;
            SteamPoints = resumeAnswer.tension;
            m_closeness = resumeAnswer.learning;
            fullSteamTurnsLeft = resumeAnswer.remaining_actorshigh;
        }
        else
        {
            SteamPoints = SysUser.Instance.u_status?.tension ?? 0;
            m_closeness = Screen.People.FirstOrDefault()?.crosenessValue ?? 0;
        }
        m_rankBefore = AppUser.Rank;
        SetTargetRank();
        (m_rankInGauge, m_closenessInGauge) = (m_targetRank, m_closeness);
        SteamLevel = fullSteamTurnsLeft > 0
            ? fullSteamTurnsLeft * StepsPerLamp
            : SteamPoints / PointsPerStep;
        m_isInFullSteamTurn = fullSteamTurnsLeft > 0;
        ShowSteam();
        ShowGauges();
    }

    protected override void Tick(float step)
    {
        if (m_rankInGauge == m_targetRank && m_closenessInGauge == m_closeness) return;
        m_rankInGauge = Math.Min(m_rankInGauge + step * FillSpeed, m_targetRank);
        m_closenessInGauge = Math.Min(m_closenessInGauge + step * ClosenessFillSpeed, m_closeness);
        ShowGauges();
    }

    void ShowGauges()
    {
        float rankProgress = m_rankInGauge - MathF.Floor(m_rankInGauge);
        m_expGauge.Filled = rankProgress;
        m_closeGauge.Filled = m_closenessInGauge / LessonRules.MaxLearning;
        int percent = (int)(rankProgress * 100);
        int closeness = (int)m_closenessInGauge;
        if (percent != m_shownPercent)
        {
            m_expText.Text = $"{m_shownPercent = percent}%";
            m_rankText.Text = ((int)m_rankInGauge).ToString();
        }
        if (closeness == m_shownCloseness) return;
        m_closeText.Text = $"{m_shownCloseness = closeness}%";
        for (int i = 0; i < m_closeMark.Length; i++)
        {
            bool isStoryReached = closeness >= LessonRules.StoryCloseness[i];
            SetLampLit(m_closeMark[i], "Lamp_Master_", isStoryReached);
        }
    }

    /// <summary>
    /// Takes the goal of the experience gauge from the player's data: the rank, and the part of the way to the next
    /// rank.
    /// </summary>
    void SetTargetRank()
    {
        float rankProgress = SysUser.NeedEXP == 0 ? 0 : SysUser.ExpFillAmount;
        m_targetRank = AppUser.Rank + rankProgress - MathF.Floor(rankProgress);
        // After the highest rank the gauge begins again from empty, without an animation.
        if (m_targetRank < m_rankInGauge) m_rankInGauge = m_targetRank;
    }

    void RaiseCloseness(int gain)
    {
        bool opensEpisode = LessonRules.FindReachedEpisode(m_closeness, gain) > 0;
        if (opensEpisode) LessonSound.Posy.Play();
        m_closeness = Math.Min(m_closeness + gain, LessonRules.MaxLearning);
        m_figures.Figure.Play(LivingFigure.Hop);
    }

    void RaiseSteam(int gain)
    {
        SteamPoints = Math.Min(SteamPoints + gain, SteamSteps * PointsPerStep);
        Run(FillSteam(SteamPoints / PointsPerStep));
    }

    IEnumerator FillSteam(int level)
    {
        m_isSteamFilling = true;
        while (SteamLevel < level)
        {
            SteamLevel++;
            ShowSteam();
            bool isLampFull = SteamLevel % StepsPerLamp == 0;
            if (!isLampFull) continue;
            LessonSound.Turn.Play();
            yield return Wait.Seconds(0.2f);
        }
        m_isInFullSteamTurn = SteamLevel >= SteamSteps;
        m_isSteamFilling = false;
    }

    /// <summary>Puts out lamps of the steam gauge, from the right: full steam loses one in each turn.</summary>
    void LowerSteam(int turnsLeft)
    {
        SteamLevel = Math.Clamp(turnsLeft * StepsPerLamp, 0, SteamSteps);
        m_isInFullSteamTurn = turnsLeft > 0;
        // Half-way through full steam the room turns round at sea, and the actor sways.
        const string swayMove = "about"; // as the room turns about
        if (turnsLeft == 2) m_figures.Figure.Play(swayMove);
        if (turnsLeft == 0)
        {
            SteamPoints = 0;
            EndFullSteam();
        }
        ShowSteam();
    }

    void ShowSteam()
    {
        for (int i = 0; i < m_steamLamps.Length; i++)
        {
            int stepsOfLamp = Math.Clamp(SteamLevel - StepsPerLamp * i, 0, StepsPerLamp);
            bool isHalfLit = stepsOfLamp == 1;
            SetLampLit(m_steamLamps[i], spritePrefix: "Connect_", isLit: stepsOfLamp > 0);
            m_steamLamps[i].Tint = isHalfLit ? Colour.White.WithAlpha(0.6f) : Colour.White;
        }
        m_ctrlInfoCtrlTensionAnimation.Play(IsFullSteam ? "Color_Loop" : "Color_Base");
        m_footlights.Active = IsFullSteam;
        Screen.RehearsalRoom?.RaiseWall(LitLampCount);
        LetActorMoveToMusic();
    }

    /// <summary>Lights a lamp or puts it out. A lamp that is newly lit jumps up.</summary>
    static void SetLampLit(Sprite lamp, string spritePrefix, bool isLit)
    {
        string spriteName = spritePrefix + (isLit ? "1" : "0");
        if (lamp.Name == spriteName) return;
        lamp.Name = spriteName;
        if (isLit) lamp.Object.Get<Animator>()?.Play("Mark_Reaction", startProgress: 0);
    }

    /// <summary>
    /// Lets the sign of a gain fly from the notebook to its gauge. The gauge rises when the sign has arrived.
    /// </summary>
    void FlySign(LessonMemoLine line, Kind kind, Sprite gauge, Action onArrival)
    {
        if (Array.Find(m_flyer, static sign => !sign.IsFlying) is { } freeSign)
            freeSign.Fly(LessonMemoLine.SignOf(kind), line.SignPosition, gauge.Object.ScenePosition, onArrival);
        else onArrival();
    }
}
