namespace Quorel.Ui.Dialog;

/// <summary>A component that runs one loading request at a time, and beside it other steps.</summary>
public class LoadingRequestObject : Component
{
    readonly Procedure m_procLoad = new(), m_proc = new();
    LoadingRequest? m_request;

    /// <summary>Runs the steps of the page itself, while the loading request runs beside them.</summary>
    public Procedure Proc => m_proc;

    /// <summary>Starts a loading request and drops one that is still running.</summary>
    public void LoadRequest(LoadingRequest request)
    {
        if (m_request != request) m_request?.Dispose();
        m_request = request;
        m_procLoad.Func = requestProc;
    }

    public void LoadRequest(IEnumerator enumerator) => LoadRequest(new LoadingRequest(enumerator));

    protected override void Tick(float step)
    {
        m_procLoad.Update();
        m_proc.Update();
    }

    /// <summary>Drops a running request, so that the loading sign doesn't wait for it.</summary>
    protected override void Gone() => m_request?.Dispose();

    void requestProc()
    {
        var request = m_request;
        if (request == null || request.Update() || m_request != request) return;
        m_request = null;
        m_procLoad.Func = null;
    }
}
