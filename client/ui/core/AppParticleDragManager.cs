namespace Quorel.Ui.Core;

/// <summary>Lets sparks follow the first two fingers.</summary>
public sealed class AppParticleDragManager : SingletonComponent<AppParticleDragManager>, ISingletonAsset
{
    AppParticleDrag? m_effect1, m_effect2;

    public void Create(string tagName)
    {
        m_effect1 = Make();
        m_effect2 = Make();

        AppParticleDrag? Make() => AppUIManager.CreateInstance("Prefab/Effect/Cmn/Eff_Flick", App.UI.System, tagName).Get<AppParticleDrag>();
    }

    public void Delete() => m_effect1 = m_effect2 = null;

    protected override void Tick(float step)
    {
        if (m_effect1.Live() == null) return;
        if (FingerPlace.Of(0) is { } first) m_effect1!.On(first);
        else m_effect1!.Off();
        if (FingerPlace.Of(1) is { } second) m_effect2!.On(second);
        else m_effect2!.Off();
    }
}
