/*
 * Fades one widget over time. Fade sets the start and end values and hands ContinueFade to m_proc,
 * which Tick drives until EndFade sets the final alpha and calls onFinish. A non-null m_proc.Func
 * is the mark of a running fade.
 */
namespace Quorel.Features.Story;

/// <summary>
/// Fades a widget in or out. A new fade replaces the running one, whose onFinish is then never called.
/// </summary>
public sealed class StoryFadePlayer : Component
{
    public enum FadeType { FadeIn, FadeOut, None }

    const float ALPHA_VIEW = 1, ALPHA_HIDE = 0;

    readonly Procedure m_proc = new();
    Widget? m_component;
    float m_fadeTime, m_alpha_start, m_alpha_end, m_currentTime;
    Action? onFinishFade;

    public string waitType { get; private set; } = "";
    public FadeType fadeType { get; private set; } = FadeType.None;
    /// <summary>
    /// False on a hidden object.
    /// </summary>
    public bool isPlaying => Object.ActiveInScene && m_proc.Func != null;

    public static StoryFadePlayer Get(SceneObject fadedObject) => fadedObject.GetOrAdd<StoryFadePlayer>();

    /// <summary>
    /// With a fadeTime of 0 or less the fade ends at once, and onFinish runs before this method
    /// returns. Any type but FadeIn fades out.
    /// </summary>
    public void Fade(string waitType, FadeType type, Widget? component, float fadeTime, Action? onFinish)
    {
        this.waitType = waitType;
        fadeType = type;
        m_component = component;
        m_fadeTime = fadeTime;
        onFinishFade = onFinish;
        m_currentTime = 0;
        bool isFadeIn = type == FadeType.FadeIn;
        m_alpha_start = isFadeIn ? ALPHA_HIDE : ALPHA_VIEW;
        m_alpha_end = isFadeIn ? ALPHA_VIEW : ALPHA_HIDE;
        if (fadeTime > 0) m_proc.FuncUpdate = ContinueFade;
        else EndFade();
    }

    public void SkipFade() => ForceEndFade();

    public void ForceEndFade()
    {
        // Without this test, a finished fade would set its alpha again.
        if (m_proc.Func != null) EndFade();
    }

    public static void changeAlpha(Widget? component, float alpha)
    {
        if (component != null) component.Alpha = alpha;
        else StoryEngine.Log("コンポーネント定義不足", "red");
    }

    protected override void Tick(float step) => m_proc.Update();

    /// <summary>
    /// Breaks off the fade when the object is hidden. If a step back shows the object again, it is completely visible.
    /// </summary>
    protected override void Hidden() => m_proc.Func = null;

    void ContinueFade()
    {
        // Capped, so that alpha can't overshoot: fading out over 2 seconds, it is 1 - 0.5 / 2 =
        // 0.75 after half a second.
        m_currentTime = MathF.Min(m_currentTime + AppTime.deltaTime, m_fadeTime);
        float alpha = m_alpha_start + (m_alpha_end - m_alpha_start) * m_currentTime / m_fadeTime;
        changeAlpha(m_component, alpha);
        if (m_currentTime >= m_fadeTime) EndFade();
    }

    void EndFade()
    {
        m_proc.Func = null;
        fadeType = FadeType.None;
        changeAlpha(m_component, m_alpha_end);
        var finish = onFinishFade;
        // Cleared before the call, because the callback may start a new fade here, whose own
        // onFinish must survive.
        onFinishFade = null;
        finish?.Invoke();
    }
}
