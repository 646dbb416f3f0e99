namespace Quorel.Ui.Core;

/// <summary>Enlarges its object so that it fills wide screens.</summary>
public sealed class AspectScale : Component
{
    public enum ScaleType { SafeZone, Fill }

    /// <summary>The object's size on a screen of the design's shape.</summary>
    [Authored] public Vector3 m_defaultScale;
    [Authored] public ScaleType m_type = ScaleType.Fill;

    protected override void Made() => Object.Scale = m_defaultScale;

    protected override void Begin()
    {
        Canvas.Current.Resized += Fit;
        Fit();
    }

    protected override void Gone() => Canvas.Current.Resized -= Fit;

    void Fit()
    {
        float scale = m_type == ScaleType.Fill ? AppView.FullScale : AppView.SafeZoneScale;
        Object.Scale = m_defaultScale * new Vector3(scale, scale, 1);
    }
}
