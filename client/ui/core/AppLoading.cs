namespace Quorel.Ui.Core;

/// <summary>Shows that something is being made ready, and keeps touches away.</summary>
public sealed class AppLoading : SingletonComponent<AppLoading>, ISingletonAsset
{
    SmartPointerObject? m_ui;

    public static bool IsOn => Instance?.m_ui.Live() is { IsOn: true };

    public void Create(string tagName) => m_ui = Overlay.Create("Prefab/UI/Dialog/Loading", tagName);
    public void Delete() => Overlay.Delete(ref m_ui);

    public static void On()
    {
        AppScreenCollider.On();
        Instance?.m_ui.Live()?.On();
    }

    public static void Off()
    {
        AppScreenCollider.Off(1);
        Instance?.m_ui.Live()?.Off(1);
    }

    /// <summary>Drops all its holds. What others hold on the screen stays.</summary>
    public static void Clear()
    {
        int count = Instance?.m_ui.Live()?.Count ?? 0;
        AppScreenCollider.Off(count);
        Instance?.m_ui.Live()?.Off(count);
    }
}
