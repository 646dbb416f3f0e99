namespace Quorel.Ui.Core;

/// <summary>Keeps all touches away while the program is busy.</summary>
public sealed class AppScreenCollider : SingletonComponent<AppScreenCollider>
{
    SmartPointerObject? m_ui;

    public static bool IsOn => Instance?.m_ui.Live() is { IsOn: true };

    public void Create(string tagName) => m_ui = Overlay.Create("Prefab/UI/Dialog/Collider", tagName);
    public void Delete() => Overlay.Delete(ref m_ui);
    public static void On() => Instance?.m_ui.Live()?.On();
    public static void Off(int count) => Instance?.m_ui.Live()?.Off(count);
}
