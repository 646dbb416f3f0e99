using Quorel.Features.Cutscene.Acting;
using System.Collections;

namespace Quorel.Features.Work;

/// <summary>How one of the two moves: legs follow the ground, and who has nothing to do looks around after a while.</summary>
public sealed class ArbeitMapMainCharactorMotion : Component
{
    public enum MotionType { None, Normal, Walk, Run, Jump }

    /// <summary>A part of what somebody does who waits: the move, the face, the sign overhead, and how long it takes.</summary>
    readonly record struct MotionAct(string animeBody, string animeFace, int emo, float seconds);

    const string StateWait = "Act_001_Wait_001", StateWalk = "Act_002_Walk_001", StateRun = "Act_003_Run_001", StateJump = "Act_601_Arbeit_Jump";

    /// <summary>Seconds after the last bit of way until they stand.</summary>
    const float WalkOn = 0.32f;

    /// <summary>The way of two steps, in degrees of the town, walking and running; and degrees a second from which they run.</summary>
    const float WalkWay = 13, RunWay = 22, RunFrom = 32;

    /// <summary>Looks at the other one, hums, gets carried away, and is caught.</summary>
    static readonly MotionAct[] s_wait =
        [new("Act_601_Arbeit_A_001", "Face_Arbeit_A_1", 0, 2), new("Act_601_Arbeit_A_002", "Face_Arbeit_A_2", 1, 10),
            new("Act_601_Arbeit_A_003", "Face_Arbeit_A_3", -1, 2.34f)];

    /// <summary>Of the two signs.</summary>
    static readonly string[] s_emo = ["Emo07", "Emo12"];

    /// <summary>Seconds after which they begin.</summary>
    static readonly float[] s_waitTimes = [5, 7];

    Animator m_act = null!, m_face = null!;
    Puppet m_puppet = null!;
    EmoIconScript[] m_signs = [];
    Routine? m_wait;
    bool m_isHeard;
    float m_phase, m_still, m_waitTime;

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
        WaitStop();
        (m_puppet.Size, m_puppet.LooksLeft, Type) = (1, looksLeft, MotionType.Normal);
        m_act.Play(StateWait, 0);
        m_face.Play(ArbeitDataChara.TalkData.GetFaceDefault());
    }

    public void ChangeBase()
    {
        WaitStop();
        if (Type is MotionType.Walk or MotionType.Run or MotionType.Jump) m_act.Blend(StateWait, 0.2f);
        else m_act.Play(StateWait, 0);
        m_face.Play(ArbeitDataChara.TalkData.GetFaceDefault());
        // Each keeps an own time, so now and then they catch each other at it.
        (Type, m_still, m_waitTime) = (MotionType.Normal, 0, s_waitTimes[Random.Shared.Next(s_waitTimes.Length)]);
    }

    /// <param name="degrees">By which the town turned below them.</param>
    public void Control(float degrees, float step)
    {
        if (Type == MotionType.Jump) return;
        if (MathF.Abs(degrees) < 0.001f)
        {
            m_still += step;
            if (Type != MotionType.Normal && m_still >= WalkOn) ChangeBase();
            else if (Type == MotionType.Normal && m_wait is not { Waiting: true } && m_still >= m_waitTime) m_wait = Run(WhileWaiting());
            return;
        }
        if (Type == MotionType.Normal) WaitStop();
        m_still = 0;
        Type = MathF.Abs(degrees) >= RunFrom * step ? MotionType.Run : MotionType.Walk;
        // The town turns towards us from where we go.
        m_puppet.LooksLeft = degrees < 0;
        float before = m_phase;
        m_phase += MathF.Abs(degrees) / (Type == MotionType.Run ? RunWay : WalkWay);
        if (m_isHeard && (int)(m_phase * 2) != (int)(before * 2)) ArbeitSoundManager.Instance?.SE.PlayWalk();
        m_act.Play(Type == MotionType.Run ? StateRun : StateWalk, m_phase % 1);
    }

    /// <summary>Walks on the spot, until something else is played.</summary>
    public void ChangeWalk(bool dirRight)
    {
        WaitStop();
        (m_puppet.LooksLeft, Type) = (!dirRight, MotionType.Walk);
        m_act.Play(StateWalk, 0);
    }

    public void ChangeJump(Action? result)
    {
        WaitStop();
        (Type, m_puppet.LooksLeft) = (MotionType.Jump, false);
        Speak(StateJump, ArbeitDataChara.TalkData.GetFaceDefault(), result);
    }

    public void Speak(string clipAct, string clipFace, Action? result)
    {
        m_face.Play(clipFace);
        m_act.Restart(clipAct, result);
    }

    /// <summary>Whoever waited for the end of a line waits no more.</summary>
    public void SpeakStop(string clipFace)
    {
        AnimatorHelper.Get(m_act).Stop();
        m_act.Play(StateWait, 0);
        m_face.Play(clipFace);
    }

    void WaitStop()
    {
        m_wait?.Stop();
        m_wait = null;
        foreach (var sign in m_signs) sign.Object.Active = false;
    }

    IEnumerator WhileWaiting()
    {
        foreach (var (body, face, emo, seconds) in s_wait)
        {
            m_act.Play(body, 0);
            m_face.Play(face);
            var sign = emo < 0 ? null : m_signs[emo];
            if (sign != null)
            {
                sign.Object.Active = true;
                sign.ctrlFukiBaseAnimator.Play(s_emo[emo] + "_In", 0);
                yield return Wait.Seconds(0.25f);
                sign.ctrlFukiBaseAnimator.Play(s_emo[emo] + "_On", 0);
            }
            yield return Wait.Seconds(seconds);
            if (sign != null) sign.Object.Active = false;
        }
        ChangeBase();
    }
}
