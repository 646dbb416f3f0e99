namespace Quorel.Ui.Core;

/// <summary>
/// Shows a waiting sign only after half a second, and fades it in, since the wait may end at any moment.
/// </summary>
public sealed class LateSign : Component
{
    const float SignDelay = 0.5f, FadeDuration = 0.3f;

    [Authored] SceneObject m_sign = null!;
    float m_waitTime;

    public bool IsSeen => m_sign.Active;

    protected override void Shown() => StartToWait();

    void StartToWait()
    {
        m_waitTime = 0;
        m_sign.Active = false;
    }

    protected override void Tick(float step)
    {
        // The page of a download already tells the player to wait.
        if (AppDownloadProgress.IsLong || PageCover.IsDownload) StartToWait();
        else if (m_waitTime < SignDelay + FadeDuration) UpdateSign(step);
    }

    void UpdateSign(float step)
    {
        m_waitTime += step;
        m_sign.Active = m_waitTime >= SignDelay;
        m_sign.GetOrAdd<Opacity>().Value = Math.Clamp((m_waitTime - SignDelay) / FadeDuration, 0, 1);
    }
}
