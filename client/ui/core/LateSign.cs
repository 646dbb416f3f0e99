namespace Quorel.Ui.Core;

/// <summary>
/// Shows a waiting sign only after half a second, and fades it in, since the wait may end at any moment.
/// </summary>
public sealed class LateSign : Component
{
    const float Patience = 0.5f, Coming = 0.3f;

    [Authored] SceneObject m_sign = null!;
    float m_waited;

    public bool IsSeen => m_sign.Active;

    protected override void Shown()
    {
        m_waited = 0;
        m_sign.Active = false;
    }

    protected override void Tick(float step)
    {
        // The page of a download already tells the player to wait.
        if (AppDownloadProgress.IsLong || PageCover.IsDownload) Shown();
        else if (m_waited < Patience + Coming) Come(step);
    }

    void Come(float step)
    {
        m_waited += step;
        m_sign.Active = m_waited >= Patience;
        m_sign.GetOrAdd<Opacity>().Value = Math.Clamp((m_waited - Patience) / Coming, 0, 1);
    }
}
