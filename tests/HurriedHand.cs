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
/// <param name="beat">Seconds from tap to tap.</param>
sealed class HurriedHand(HandTouches hands, double beat)
{
    const int More = 2, FramesDown = 4;

    /// <summary>The seconds that a tap lasts at most, and that the play waits after the last repeated tap.</summary>
    const double Longest = 0.3, LooksUp = 0.6;

    /// <summary>Names of buttons whose taps aren't repeated: each tap turns a page or raises a number.</summary>
    static readonly HashSet<string> s_steps = ["Next", "ArrowR", "Plus"];

    TouchSystem? m_touches;
    Vector2 m_place;
    double m_now, m_down, m_next;
    int m_left;

    /// <summary>Makes the repeated taps that are due. Called once in every frame.</summary>
    /// <returns>Whether taps are still to come, so that the play has to wait.</returns>
    public bool Goes(double now)
    {
        m_now = now;
        if (m_touches != TouchSystem.Instance) (m_touches = TouchSystem.Instance).Pressed += Feel;
        if (m_left > 0 && now >= m_next && !hands.Busy)
        {
            m_left--;
            m_next = now + (m_left > 0 ? beat : LooksUp);
            hands.Press(m_place);
            for (int i = 0; i < FramesDown; i++) hands.Move(m_place);
            hands.Release(m_place);
        }
        return m_left > 0 || now < m_next;
    }

    void Feel(SceneObject thing, bool down)
    {
        // On the screens before home the player has nothing to lose by a repeated tap.
        if (m_now < m_next || m_left > 0 || AppSceneManager.CurrentScreen < ScreenType.Mypage_Top) return;
        var finger = m_touches!.Current;
        if (down) m_down = m_now;
        else if (finger.WholeWay == default && m_now < m_down + Longest && !s_steps.Contains(thing.Name))
            (m_left, m_place, m_next) = (More, finger.Place, m_now + beat);
    }
}
