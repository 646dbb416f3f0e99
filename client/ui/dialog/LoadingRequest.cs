namespace Quorel.Ui.Dialog;

/// <summary>Runs the steps of a routine under the loading sign, the first at once and then one a frame.</summary>
public class LoadingRequest : IDisposable
{
    readonly Procedure m_proc = new();
    IEnumerator? m_enumerator;
    bool m_nowloading;

    public LoadingRequest(IEnumerator? enumerator)
    {
        nowloading(isLoading: true);
        m_enumerator = enumerator;
        m_proc.FuncUpdate = loadProc;
    }

    /// <returns>False once all steps are done.</returns>
    public bool Update()
    {
        m_proc.Update();
        return m_proc.Func != null;
    }

    public virtual void Dispose()
    {
        nowloading(isLoading: false);
        onDispose();
        GC.SuppressFinalize(this);
    }

    protected virtual void onDispose() { }

    void loadProc()
    {
        if (m_enumerator?.MoveNext() == true) return;
        m_enumerator = null;
        nowloading(isLoading: false);
        m_proc.Func = null;
    }

    void nowloading(bool isLoading)
    {
        if (m_nowloading == isLoading) return;
        m_nowloading = isLoading;
        if (isLoading) AppLoading.On();
        else AppLoading.Off();
    }
}
