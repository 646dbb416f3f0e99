namespace Quorel.Ui.Core;

/// <summary>Covers the whole screen while screens change.</summary>
[Plays("In", "Out", "On", "Off")]
public sealed class AppFade : SingletonComponent<AppFade>
{
    public enum FadeType { Off, On, Out, In }

    [Authored] Animator m_animator = null!;

    /// <summary>The object that covers the screen.</summary>
    [Authored] SceneObject m_root = null!;
    FadeType m_fadeType;

    public static bool IsFade => Instance?.m_fadeType is not (null or FadeType.Off);

    /// <summary>Whether no fade is running.</summary>
    public static bool IsDone => Instance?.m_fadeType is null or FadeType.Off or FadeType.On;

    /// <summary>
    /// Fades the screen out behind a cover. The callback must not start another fade: the screen stays covered after
    /// the callback in any case.
    /// </summary>
    public static void FadeIn(Action? finishedDel = null) =>
        Instance?.Play(FadeType.In, finishedDel, static fade => fade.SetState(FadeType.On));

    /// <summary>Uncovers the screen. The callback runs before the cover counts as off.</summary>
    public static void FadeOut(Action? finishedDel = null) =>
        Instance?.Play(FadeType.Out, finishedDel, static fade => fade.SetState(FadeType.Off));

    /// <summary>Covers the screen at once, and drops a running fade with its callback.</summary>
    public static void FadeOn() => Instance?.SetState(FadeType.On);

    /// <summary>Uncovers the screen at once, and drops a running fade with its callback.</summary>
    public static void FadeOff() => Instance?.SetState(FadeType.Off);

    protected override void Bind() => m_animator = Object.Get<Animator>()!;
    protected override void onAwake() => m_root.Active = false;

    void Play(FadeType type, Action? finishedDel, Action<AppFade> onFinished)
    {
        m_fadeType = type;
        m_root.Active = true;
        AnimatorHelper.Get(m_animator).Play(type.ToString(), _ =>
        {
            finishedDel?.Invoke();
            onFinished(this);
        });
    }

    void SetState(FadeType type)
    {
        m_fadeType = type;
        m_root.Active = type == FadeType.On;
        var animation = AnimatorHelper.Get(m_animator);
        animation.Stop();
        animation.Play(type.ToString());
    }
}
