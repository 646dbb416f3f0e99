namespace Quorel.Ui.Core;

/// <summary>An object in front of everything else that shows as long as a caller holds it.</summary>
public abstract class Overlay<T>(string path) : SingletonComponent<T> where T : Overlay<T>
{
    SmartPointerObject? m_ui;

    protected static SmartPointerObject? Sign => Instance?.m_ui.LiveOrNull();
    public static bool IsOn => Sign is { IsOn: true };

    /// <summary>Creates the overlay's object, hidden and without holds.</summary>
    public void Create(Tag tagName)
    {
        m_ui = AppUIManager.CreateInstance(path, App.UI.System, tagName).GetOrAdd<SmartPointerObject>();
        m_ui.Off(count: 1);
    }

    /// <summary>
    /// Ends the caller's hold and forgets the overlay's object, which stays until its tag is released.
    /// </summary>
    [ForPatches] public void Delete()
    {
        m_ui.LiveOrNull()?.Off(count: 1);
        m_ui = null;
    }
}
