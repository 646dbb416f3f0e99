using System.Collections;
using Quorel.Data;

namespace Quorel.Features.Lesson;

// Experience, the partner's closeness, and the steam that fills with every turn.
public sealed partial class LessonMain
{
    /// <summary>Five lamps, each in two steps of ten.</summary>
    const int Steps = 10, StepSize = 10;

    [Authored] Sprite m_expGauge = null!, m_closeGauge = null!;
    [Authored] Label m_expText = null!, m_closeText = null!;

    /// <summary>From left to right; each nods when it is full.</summary>
    [Authored] Sprite[] m_steamLamps = [];
    [Authored, Plays("Color_Base", "Color_Loop")] Animator m_ctrlInfoCtrlTensionAnimation = null!;

    int m_closeness, _myTensionValue, _myTensionGaugeLevel;

    void InitGauges()
    {
        var resumed = Page.lessonReturnFlag ? ApiCommManager.Instance!.DataStoreReader.LessonResume?.body : null;
        if (resumed is { next_lesson_count: > 0 })
        {
            (_dropCardCount, _dropItemCount, _myRestLessonValue) = (resumed.drop_card_count, resumed.drop_item_count, resumed.next_lesson_count - 1);
            (_myTensionValue, m_closeness) = (resumed.tension, resumed.learning);
        }
        else (_myTensionValue, m_closeness) = (SysUser.Instance.u_status?.tension ?? 0, Page.People.FirstOrDefault()?.crosenessValue ?? 0);
        ShowExp();
        RaiseCloseness(0);
        _myTensionGaugeLevel = _myTensionValue / StepSize;
        ShowSteam();
    }

    void ShowExp()
    {
        float share = SysUser.NeedEXP == 0 ? 0 : SysUser.ExpFillAmount;
        m_expGauge.Filled = share >= 1 ? share - 1 : share;
        m_expText.Text = $"{(int)(m_expGauge.Filled * 100)}%";
    }

    void RaiseCloseness(int by)
    {
        if (LessonLog.Crossed(m_closeness, by) != null) Page.PlaySe(10);
        m_closeness = Math.Min(m_closeness + by, 100);
        m_closeGauge.Filled = m_closeness / 100f;
        m_closeText.Text = $"{m_closeness}%";
    }

    void RaiseSteam(int by)
    {
        _myTensionValue = Math.Min(_myTensionValue + by, Steps * StepSize);
        Run(Fill(_myTensionValue / StepSize));
    }

    IEnumerator Fill(int level)
    {
        m_turning = true;
        while (_myTensionGaugeLevel < level)
        {
            _myTensionGaugeLevel++;
            ShowSteam();
            if (_myTensionGaugeLevel % 2 != 0) continue;
            Page.PlaySe(4);
            yield return Wait.Seconds(0.2f);
        }
        m_turning = false;
    }

    /// <summary>Full steam goes out by one lamp each turn, from the right.</summary>
    void LowerSteam(int turnsLeft)
    {
        _myTensionGaugeLevel = Math.Clamp(turnsLeft * 2, 0, Steps);
        if (turnsLeft == 0) _myTensionValue = 0;
        ShowSteam();
    }

    void ShowSteam()
    {
        for (int i = 0; i < m_steamLamps.Length; i++)
        {
            int lit = Math.Clamp(_myTensionGaugeLevel - 2 * i, 0, 2);
            m_steamLamps[i].Name = lit == 0 ? "Dot_0" : "Dot_1";
            m_steamLamps[i].Tint = lit == 1 ? Colour.White.WithAlpha(0.6f) : Colour.White;
        }
        m_ctrlInfoCtrlTensionAnimation.Play(_myTensionGaugeLevel >= Steps ? "Color_Loop" : "Color_Base");
    }
}
