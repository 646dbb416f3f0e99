namespace Quorel.Core;

/// <summary>
/// The base of components of which one lives at a time. A second one is discarded with its whole object, without
/// <see cref="onAwake"/>.
/// </summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>
{
    static T? m_instance;

    /// <summary>The living component, or null. Reading this property never makes one.</summary>
    public static T? Instance => m_instance.LiveOrNull();

    protected sealed override void Made()
    {
        if (m_instance.IsLive()) { Object.Discard(); return; }
        // A component that was discarded in this very frame is told of its end before the new one begins.
        m_instance?.Gone();
        m_instance = (T)this;
        onAwake();
    }

    protected sealed override void Gone()
    {
        if (m_instance != this) return;
        m_instance = null;
        onDestroy();
    }

    protected virtual void onAwake() { }
    protected virtual void onDestroy() { }
}
