namespace Quorel.Ui.Core;

/// <summary>Answers the first two fingers with a burst each.</summary>
public sealed class AppParticleTapManager : SingletonComponent<AppParticleTapManager>, ISingletonAsset
{
    AppParticleTap? m_effect1, m_effect2;

    public void Create(string tagName)
    {
        m_effect1 = Make();
        m_effect2 = Make();

        AppParticleTap? Make() => AppUIManager.CreateInstance("Prefab/Effect/Cmn/Eff_Tap", App.UI.System, tagName).Get<AppParticleTap>();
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
