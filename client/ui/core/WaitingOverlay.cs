namespace Quorel.Ui.Core;

/// <summary>An indicator over everything that keeps touches away while somebody holds it.</summary>
public abstract class WaitingOverlay<T>(string path) : SingletonComponent<T>, ISingletonAsset
    where T : WaitingOverlay<T>
{
    SmartPointerObject? m_ui;

    public static bool IsOn => Instance?.m_ui.Live() is { IsOn: true };

    /// <summary>It has been on for so long that its sign is there.</summary>
    public static bool IsSeen => IsOn && Instance!.m_ui!.Object.Get<LateSign>() is { IsSeen: true };

    public void Create(string tagName) => m_ui = Overlay.Create(path, tagName);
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
