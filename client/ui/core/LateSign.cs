namespace Quorel.Ui.Core;

/// <summary>Waiting is shown to those who wait: what is below comes after half a second.</summary>
public sealed class LateSign : Component
{
    const float Patience = 0.5f;

    [Authored] SceneObject m_sign = null!;
    float m_waited;

    protected override void Shown()
    {
        m_waited = 0;
        m_sign.Active = false;
    }

    protected override void Tick(float step)
    {
        // The page of a download says it already.
        if (!m_sign.Active && !AppDownloadProgress.IsLong && (m_waited += step) >= Patience) m_sign.Active = true;
    }
}
