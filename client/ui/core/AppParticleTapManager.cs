namespace Quorel.Ui.Core;

/// <summary>Answers fingers that land with a burst.</summary>
public sealed class AppParticleTapManager : SingletonComponent<AppParticleTapManager>, ISingletonAsset
{
    readonly FingerEffects<AppParticleTap> m_effects = new("Prefab/Effect/Cmn/Eff_Tap");

    public void Create(string tagName) => m_effects.Create(tagName);
    public void Delete() => m_effects.Delete();
    protected override void Tick(float step) => m_effects.Update();
}
