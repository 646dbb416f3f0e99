namespace Quorel.Ui.Core;

/// <summary>Something over everything, which is there while somebody holds it.</summary>
public abstract class Overlay<T>(string path) : SingletonComponent<T> where T : Overlay<T>
{
    SmartPointerObject? m_ui;

    protected static SmartPointerObject? Sign => Instance?.m_ui.Live();
    public static bool IsOn => Sign is { IsOn: true };

    /// <summary>Makes a fresh one, hidden and held by nobody.</summary>
    public void Create(Tag tagName)
    {
        m_ui = AppUIManager.CreateInstance(path, App.UI.System, tagName).GetOrAdd<SmartPointerObject>();
        m_ui.Off(1);
    }

    /// <summary>Lets go of it; the object ends with its tag.</summary>
    public void Delete()
    {
        m_ui.Live()?.Off(1);
        m_ui = null;
    }
}
