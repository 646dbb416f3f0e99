namespace Quorel.Core;

/// <summary>
/// Something of which one lives at a time. A second one takes its whole object down and is never heard of.
/// </summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>
{
    static T? m_instance;

    /// <summary>The living one, or null. Reading it makes none.</summary>
    public static T? Instance => m_instance.Live();

    protected sealed override void Made()
    {
        if (m_instance.IsLive()) { Object.Discard(); return; }
        // The last one was discarded in this frame and has not heard of its end yet.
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
