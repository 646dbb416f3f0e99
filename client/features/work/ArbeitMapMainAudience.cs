namespace Quorel.Features.Work;

/// <summary>The spectators in front of the stage, who rise from their seats in the last seconds.</summary>
public sealed class ArbeitMapMainAudience : Component
{
    const int RiseStep = 7;

    [Authored, Plays("Audience_In", "Audience_Out", "Audience_On", "Audience_Off")] Animator m_anim = null!;
    [Authored] SceneObject m_rowA = null!;

    public static ArbeitMapMainAudience Create(string path, SceneObject link, Tag tagName) =>
        AppUIManager.CreateInstance<ArbeitMapMainAudience>(path, link, tagName);

    public void In()
    {
        RiseForCountdown(countdownSecond: 0); // everybody sits
        m_anim.Play("Audience_In", startProgress: 0);
    }

    public void Out() => m_anim.Play("Audience_Out", startProgress: 0);

    /// <param name="countdownSecond">Which of the last seconds has begun, from 1.</param>
    public void RiseForCountdown(int countdownSecond) => m_rowA.Position = new(0, countdownSecond * RiseStep, 0);
}
