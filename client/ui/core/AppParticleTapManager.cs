namespace Quorel.Ui.Core;

/// <summary>Answers fingers that land with a burst.</summary>
public sealed class AppParticleTapManager : SingletonComponent<AppParticleTapManager>, ISingletonAsset
{
    const string Path = "Prefab/Effect/Cmn/Eff_Tap";

    /// <summary>Noses are larger than fingertips.</summary>
    const float Nose = 3;

    readonly FingerEffects<AppParticleTap> m_effects = new(Path);
    AppParticleTap? m_inside;

    public void Create(Tag tagName)
    {
        m_effects.Create(tagName);
        m_inside = AppUIManager.CreateInstance<AppParticleTap>(Path, App.UI.System, tagName);
        m_inside.Object.Size = new(Nose, Nose, 1);
    }

    public void Delete()
    {
        m_effects.Delete();
        m_inside = null;
    }

    /// <summary>Somebody has touched the glass from the inside.</summary>
    /// <param name="pixel">Where on the screen.</param>
    public void Knock(Vector3 pixel) =>
        m_inside.Live()?.Ring(AppUIManager.GetCamera(App.UI.System).ScreenToScene(pixel));

    protected override void Tick(float step) => m_effects.Update();
}
