namespace Quorel.Ui.Dialog;

/// <summary>Loads one thing at a time beside its own steps.</summary>
public class LoadingRequestObject : Component
{
    readonly Procedure m_procLoad = new(), m_proc = new();
    LoadingRequest? m_request;

    /// <summary>The owner's own steps.</summary>
    public Procedure Proc => m_proc;

    /// <summary>Begins to load. What is still being loaded is dropped.</summary>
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

    /// <summary>The loading indicator doesn't wait for what nobody loads any more.</summary>
    protected override void Gone() => m_request?.Dispose();

    void requestProc()
    {
        var request = m_request;
        if (request == null || request.Update() || m_request != request) return;
        m_request = null;
        m_procLoad.Func = null;
    }
}
