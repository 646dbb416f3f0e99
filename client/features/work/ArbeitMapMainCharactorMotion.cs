using Quorel.Features.Cutscene.Acting;
using TalkFace = Quorel.Features.Work.ArbeitDataChara.TalkData.FaceType;

namespace Quorel.Features.Work;

/// <summary>Moves one of the two figures. Its legs follow the ground, and after a while it looks around.</summary>
public sealed partial class ArbeitMapMainCharactorMotion : Component
{
    public enum MotionType { None, Normal, Walk, Run, Jump }

    const string StateWait = "Act_001_Wait_001", StateWalk = "Act_002_Walk_001", StateRun = "Act_003_Run_001",
        StateJump = "Act_601_Arbeit_Jump";

    /// <summary>The seconds after which a figure stops walking when the ground stands still.</summary>
    const float WalkStopDelay = 0.32f;

    /// <summary>The degrees by which the town turns during two steps of a figure.</summary>
    const float WalkDegrees = 13, RunDegrees = 22;

    /// <summary>
    /// The town turns under the figures. When it turns faster than this, in degrees a second, they run.
    /// </summary>
    const float MinRunSpeed = 32;

    /// <summary>The seconds after which eyes that closed during a line open again, and an open mouth closes.</summary>
    const float FaceResetDelay = 3;

    Animator m_act = null!, m_face = null!;
    Puppet m_puppet = null!;
    MotionWait m_wait = null!;
    bool m_hasStepSounds;
    float m_stepPairs, m_stillTime, m_faceResetTime;

    public MotionType Type { get; private set; }

    /// <param name="hasStepSounds">Whether the steps of this figure are heard.</param>
    public void Setting(bool hasStepSounds, EmoIconScript[] signs)
    {
        var script = Object.Get<CharactorSdScript>()!;
        m_act = script.ctrlActAnimator!;
        m_face = script.ctrlFaceAnimator!;
        m_puppet = Object.FindFirst<Puppet>()!;
        m_hasStepSounds = hasStepSounds;
        m_wait = new(this, signs);
        WaitOnSpot();
    }

    protected override void Tick(float step)
    {
        if (m_faceResetTime <= 0 || (m_faceResetTime -= step) > 0) return;
        bool isMomentaryFace = m_face.State is nameof(TalkFace.Face_Close) or nameof(TalkFace.Face_Smile2)
            or nameof(TalkFace.Face_Surprise);
        if (isMomentaryFace) m_face.Play(ArbeitDataChara.TalkData.GetFaceDefault());
    }

    /// <summary>Lets the figure stand where it is, ready to talk.</summary>
    public void StandStill(bool looksLeft)
    {
        m_wait.WaitStop();
        m_puppet.Size = 1;
        m_puppet.LooksLeft = looksLeft;
        Type = MotionType.Normal;
        m_act.Play(StateWait, startProgress: 0);
    }

    [ForPatches] public void ChangeBase() => WaitOnSpot();

    /// <summary>Lets the figure stand where it is, and make its small moves while it waits.</summary>
    public void WaitOnSpot()
    {
        const float blendDuration = 0.2f;
        if (Type is MotionType.Walk or MotionType.Run or MotionType.Jump) m_act.Blend(StateWait, blendDuration);
        else m_act.Play(StateWait, startProgress: 0);
        Type = MotionType.Normal;
        m_wait.WaitReset();
    }

    /// <param name="degrees">The degrees by which the town turned below the figure in this frame.</param>
    public void Control(float degrees, float step)
    {
        if (Type == MotionType.Jump) return;
        bool standsStill = MathF.Abs(degrees) < 0.001f;
        if (standsStill)
        {
            m_stillTime += step;
            if (Type != MotionType.Normal && m_stillTime >= WalkStopDelay) WaitOnSpot();
            else if (Type == MotionType.Normal) m_wait.WaitUpdate(step);
            return;
        }
        if (Type == MotionType.Normal) m_wait.WaitStop();
        m_stillTime = 0;
        Type = MathF.Abs(degrees) >= MinRunSpeed * step ? MotionType.Run : MotionType.Walk;
        // The figure looks where it seems to walk: against the direction in which the ground turns below it.
        m_puppet.LooksLeft = degrees < 0;
        float previousStepPairs = m_stepPairs;
        float degreesForStepPair = Type == MotionType.Run ? RunDegrees : WalkDegrees;
        m_stepPairs += MathF.Abs(degrees) / degreesForStepPair;
        // Each foot comes down once in a pair of steps.
        bool isFootDown = (int)(m_stepPairs * 2) != (int)(previousStepPairs * 2);
        if (m_hasStepSounds && isFootDown) ArbeitSoundManager.Instance?.SE.PlayWalk();
        m_act.Play(Type == MotionType.Run ? StateRun : StateWalk, m_stepPairs % 1);
    }

    /// <summary>Lets the figure walk on the spot. It goes on until the next movement begins.</summary>
    public void ChangeWalk(bool dirRight)
    {
        m_wait.WaitStop();
        m_puppet.LooksLeft = !dirRight;
        Type = MotionType.Walk;
        m_act.Play(StateWalk, startProgress: 0);
    }

    public void ChangeJump(Action? onLanded)
    {
        m_wait.WaitStop();
        Type = MotionType.Jump;
        m_puppet.LooksLeft = false;
        Speak(StateJump, ArbeitDataChara.TalkData.GetFaceDefault(), onLanded);
    }

    public void Speak(string actClip, string faceClip, Action? onFinish)
    {
        ShowFace(faceClip);
        m_act.Restart(actClip, onFinish);
    }

    /// <summary>Ends a line early. The callback that waits for its end isn't called.</summary>
    public void SpeakStop(string faceClip)
    {
        AnimatorHelper.Get(m_act).Stop();
        m_act.Play(StateWait, startProgress: 0);
        ShowFace(faceClip);
    }

    void ShowFace(string faceClip)
    {
        m_face.Play(faceClip);
        m_faceResetTime = FaceResetDelay;
    }
}
