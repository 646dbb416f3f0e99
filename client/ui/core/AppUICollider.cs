namespace Quorel.Ui.Core;

/// <summary>
/// Keeps touches away while panels move. A screen that leaves keeps its holds, which the next one drops.
/// </summary>
public sealed class AppUICollider : SingletonComponent<AppUICollider>
{
    SmartPointerObject? m_ui;

    public static bool IsOn => Instance?.m_ui.Live() is { IsOn: true };

    public void Create(string tagName) => m_ui = Overlay.Create("Prefab/UI/Dialog/Collider", tagName);
    public void Delete() => Overlay.Delete(ref m_ui);
    public static void On() => Instance?.m_ui.Live()?.On();
    public static void Off(int count = 1) => Instance?.m_ui.Live()?.Off(count);
    public static void ForceOff() => Instance?.m_ui.Live()?.ForceOff();
}
