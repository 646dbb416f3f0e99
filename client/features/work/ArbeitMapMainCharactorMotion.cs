using Quorel.Features.Cutscene.Acting;
using System.Collections;

namespace Quorel.Features.Work;

/// <summary>How one of the two moves: legs follow the ground, and who has nothing to do looks around after a while.</summary>
public sealed class ArbeitMapMainCharactorMotion : Component
{
    public enum MotionType { None, Normal, Walk, Run, Jump }

    const string Wait = "Act_001_Wait_001", Calm = "Face_Base";

    /// <summary>Seconds after the last bit of way until they stand.</summary>
    const float WalkOn = 0.32f;

    /// <summary>The way of two steps, in degrees of the town, walking and running; and degrees a second from which they run.</summary>
    const float WalkWay = 13, RunWay = 22, RunFrom = 32;

    /// <summary>Looks at the other one, hums, gets carried away, and is caught.</summary>
    static readonly (string Act, string Face, int Sign, float Seconds)[] s_idle =
        [("Act_601_Arbeit_A_001", "Face_Arbeit_A_1", 0, 2), ("Act_601_Arbeit_A_002", "Face_Arbeit_A_2", 1, 10), ("Act_601_Arbeit_A_003", "Face_Arbeit_A_3", -1, 2.34f)];

    Animator m_act = null!, m_face = null!;
    Puppet m_puppet = null!;
    EmoIconScript[] m_signs = [];
    Routine? m_idle;
    bool m_isHeard;
    float m_phase, m_still, m_idleAfter;

    public MotionType Type { get; private set; }

    /// <param name="isHeard">Its steps sound.</param>
    public void Setting(bool isHeard, EmoIconScript[] signs)
    {
        var script = Object.Get<CharactorSdScript>()!;
        (m_act, m_face, m_puppet, m_isHeard, m_signs) = (script.ctrlActAnimator!, script.ctrlFaceAnimator!, Object.First<Puppet>()!, isHeard, signs);
        foreach (var sign in signs) sign.Object.Active = false;
        ChangeBase();
    }

    /// <summary>Stands where it is, ready to talk.</summary>
    public void Rest(bool looksLeft)
    {
        StopIdle();
        (m_puppet.Size, m_puppet.LooksLeft, Type) = (1, looksLeft, MotionType.Normal);
        m_act.Play(Wait, 0);
        m_face.Play(Calm);
    }

    public void ChangeBase()
    {
        StopIdle();
        if (Type is MotionType.Walk or MotionType.Run or MotionType.Jump) m_act.Blend(Wait, 0.2f);
        else m_act.Play(Wait, 0);
        m_face.Play(Calm);
        // Each keeps an own time, so now and then they catch each other at it.
        (Type, m_still, m_idleAfter) = (MotionType.Normal, 0, Random.Shared.Next(2) == 0 ? 5 : 7);
    }

    public void Follow(float degrees, float step)
    {
        if (Type == MotionType.Jump) return;
        if (MathF.Abs(degrees) < 0.001f)
        {
            m_still += step;
            if (Type != MotionType.Normal && m_still >= WalkOn) ChangeBase();
            else if (Type == MotionType.Normal && m_idle is not { Waiting: true } && m_still >= m_idleAfter) m_idle = Run(Idle());
            return;
        }
        if (Type == MotionType.Normal) StopIdle();
        m_still = 0;
        Type = MathF.Abs(degrees) >= RunFrom * step ? MotionType.Run : MotionType.Walk;
        // The town turns towards us from where we go.
        m_puppet.LooksLeft = degrees < 0;
        float before = m_phase;
        m_phase += MathF.Abs(degrees) / (Type == MotionType.Run ? RunWay : WalkWay);
        if (m_isHeard && (int)(m_phase * 2) != (int)(before * 2)) ArbeitSoundManager.Instance?.PlayWalk();
        m_act.Play(Type == MotionType.Run ? "Act_003_Run_001" : "Act_002_Walk_001", m_phase % 1);
    }

    /// <summary>Walks on the spot, until something else is played.</summary>
    public void Walk(bool looksLeft)
    {
        StopIdle();
        (m_puppet.LooksLeft, Type) = (looksLeft, MotionType.Walk);
        m_act.Play("Act_002_Walk_001", 0);
    }

    public void Jump(Action? landed)
    {
        StopIdle();
        (Type, m_puppet.LooksLeft) = (MotionType.Jump, false);
        Play("Act_601_Arbeit_Jump", Calm, landed);
    }

    public void Speak(string act, string face, Action? finish) => Play(act, face, finish);

    /// <summary>Whoever waited for the end of a line waits no more.</summary>
    public void SpeakStop(string face)
    {
        AnimatorHelper.Get(m_act).Stop();
        m_act.Play(Wait, 0);
        m_face.Play(face);
    }

    void Play(string act, string face, Action? finish)
    {
        var body = AnimatorHelper.Get(m_act);
        body.Stop();
        m_face.Play(face);
        body.Play(act, finish == null ? null : _ => finish());
    }

    void StopIdle()
    {
        m_idle?.Stop();
        m_idle = null;
        foreach (var sign in m_signs) sign.Object.Active = false;
    }

    IEnumerator Idle()
    {
        foreach (var (act, face, number, seconds) in s_idle)
        {
            m_act.Play(act, 0);
            m_face.Play(face);
            var sign = number < 0 ? null : m_signs[number];
            if (sign != null)
            {
                string name = ArbeitMapMainCharactor.Signs[number].Replace("Icon", "");
                sign.Object.Active = true;
                sign.ctrlFukiBaseAnimator.Play(name + "_In", 0);
                yield return Engine.Scenes.Wait.Seconds(0.25f);
                sign.ctrlFukiBaseAnimator.Play(name + "_On", 0);
            }
            yield return Engine.Scenes.Wait.Seconds(seconds);
            if (sign != null) sign.Object.Active = false;
        }
        ChangeBase();
    }
}
