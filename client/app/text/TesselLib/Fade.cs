namespace TesselLib;

/// <summary>
/// Fades the picture on its object, which lies over the whole screen, in and out over a number of frames.
/// </summary>
public sealed class Fade : Component
{
    public enum enFade { None, In, Out }

    public delegate void OnFinished();
    public delegate void OnFinishedArg(object? arg);

    Widget m_overlayTexture = null!;
    Colour m_color = Colour.Black;
    float m_alpha = 1, m_addAlphaPerFrame;
    Action? m_finished;

    public enFade FadeState { get; private set; }

    /// <summary>Uncovers the screen.</summary>
    public void FadeIn(int frame) => Start(enFade.In, alpha: 1, frame);

    [ForPatches] public void FadeIn(int frame, OnFinished onFinished) => FadeIn(frame, null, _ => onFinished());

    public void FadeIn(int frame, object? arg, OnFinishedArg onFinishedArg)
    {
        FadeIn(frame);
        SetFinished(arg, onFinishedArg);
    }

    /// <summary>Covers the screen.</summary>
    public void FadeOut(int frame) => Start(enFade.Out, alpha: 0, frame);

    [ForPatches] public void FadeOut(int frame, OnFinished onFinished) => FadeOut(frame, null, _ => onFinished());

    public void FadeOut(int frame, object? arg, OnFinishedArg onFinishedArg)
    {
        FadeOut(frame);
        SetFinished(arg, onFinishedArg);
    }

    // These two set the colour of the next fade. A fade that is running goes on from a fully covered screen.
    [ForPatches] public void SetBlack() => (m_color, m_alpha) = (Colour.Black, 1);
    [ForPatches] public void SetWhite() => (m_color, m_alpha) = (Colour.White, 1);
    [ForPatches] public void SetFinished(OnFinished onFinished) => m_finished = new(onFinished);
    public void SetFinished(object? arg, OnFinishedArg onFinishedArg) => m_finished = () => onFinishedArg(arg);

    protected override void Made()
    {
        m_overlayTexture = Object.Get<Widget>()!;
        SetAlpha(0);
    }

    void Start(enFade state, float alpha, int frame)
    {
        FadeState = state;
        m_alpha = alpha;
        m_addAlphaPerFrame = 1f / frame;
        m_overlayTexture.Enabled = true;
        SetAlpha(alpha);
    }

    protected override void Tick(float step)
    {
        if (FadeState == enFade.None) return;
        bool isOut = FadeState == enFade.Out;
        m_alpha += isOut ? m_addAlphaPerFrame : -m_addAlphaPerFrame;
        bool hasEnded = isOut ? m_alpha >= 1 : m_alpha <= 0;
        if (hasEnded)
        {
            m_alpha = isOut ? 1 : 0;
            FadeState = enFade.None;
            m_overlayTexture.Enabled = isOut;
            // The callback is forgotten before it is called, as it may begin the next fade with one of its own.
            var finished = m_finished;
            m_finished = null;
            finished?.Invoke();
        }
        SetAlpha(m_alpha);
    }

    void SetAlpha(float alpha) => m_overlayTexture.Tint = m_color.WithAlpha(alpha);
}
