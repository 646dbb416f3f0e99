namespace Quorel.Ui.Core;

/// <summary>Shows a burst of paper where a finger touches the screen.</summary>
public sealed class AppParticleTapManager : SingletonComponent<AppParticleTapManager>, ISingletonAsset
{
    const string Path = "Prefab/Effect/Cmn/Eff_Tap";

    /// <summary>How much larger the ring around a figure's nose is than the one around a fingertip.</summary>
    const float RingAtNoseScale = 3;

    readonly FingerEffects<AppParticleTap> m_effects = new(Path);
    AppParticleTap? m_ringAtNose;

    public void Create(Tag tagName)
    {
        m_effects.Create(tagName);
        m_ringAtNose = AppUIManager.CreateInstance<AppParticleTap>(Path, App.UI.System, tagName);
        m_ringAtNose.Object.Scale = new(RingAtNoseScale, RingAtNoseScale, 1);
    }

    public void Delete()
    {
        m_effects.Delete();
        m_ringAtNose = null;
    }

    /// <summary>Shows a ring where a figure touches the screen from the inside.</summary>
    /// <param name="screenPosition">The place on the screen, in pixels.</param>
    public void ShowRingAtNose(Vector3 screenPosition) =>
        m_ringAtNose.LiveOrNull()?.ShowRing(AppUIManager.GetCamera(App.UI.System).ScreenToScene(screenPosition));

    protected override void Tick(float step) => m_effects.Update();
}
