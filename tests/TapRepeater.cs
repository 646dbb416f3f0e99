using System.Numerics;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests;

/// <summary>
/// Repeats every tap of a play twice, as an impatient player does. With three taps a switch ends as with one.
/// </summary>
/// <param name="tapInterval">Seconds from tap to tap.</param>
sealed class TapRepeater(ManualTouches hands, double tapInterval)
{
    const int ExtraTaps = 2, FramesPerTap = 4;

    /// <summary>The seconds that a tap lasts at most.</summary>
    const double MaxTapSeconds = 0.3;

    /// <summary>The seconds that the play waits after the last repeated tap.</summary>
    const double PauseAfterTaps = 0.6;

    /// <summary>Names of buttons whose taps aren't repeated: each tap turns a page or raises a number.</summary>
    static readonly HashSet<string> s_singleTapButtons = ["Next", "ArrowR", "Plus"];

    TouchSystem? m_touches;
    Vector2 m_tapPosition;
    double m_currentTime, m_pressTime, m_nextTapTime;
    int m_tapsLeft;

    /// <summary>Makes the repeated taps that are due. Called once in every frame.</summary>
    /// <returns>Whether taps are still to come, so that the play has to wait.</returns>
    public bool RepeatTaps(double currentTime)
    {
        m_currentTime = currentTime;
        if (m_touches != TouchSystem.Instance) (m_touches = TouchSystem.Instance).Pressed += HandlePress;
        if (m_tapsLeft > 0 && currentTime >= m_nextTapTime && !hands.HasMovesLeft)
        {
            m_tapsLeft--;
            m_nextTapTime = currentTime + (m_tapsLeft > 0 ? tapInterval : PauseAfterTaps);
            hands.Press(m_tapPosition);
            for (int i = 0; i < FramesPerTap; i++) hands.Move(m_tapPosition);
            hands.Release(m_tapPosition);
        }
        return m_tapsLeft > 0 || currentTime < m_nextTapTime;
    }

    void HandlePress(SceneObject touchedObject, bool isDown)
    {
        // On the screens before home the player has nothing to lose by a repeated tap.
        if (AppSceneManager.CurrentScreen < ScreenType.Mypage_Top) return;
        if (m_currentTime < m_nextTapTime || m_tapsLeft > 0) return;
        var finger = m_touches!.CurrentFinger;
        bool isTap = finger.TotalDelta == default && m_currentTime < m_pressTime + MaxTapSeconds;
        if (isDown) m_pressTime = m_currentTime;
        else if (isTap && !s_singleTapButtons.Contains(touchedObject.Name))
        {
            m_tapsLeft = ExtraTaps;
            m_tapPosition = finger.Position;
            m_nextTapTime = m_currentTime + tapInterval;
        }
    }
}
