using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

/// <summary>A load that takes more than one frame, or waits for its turn.</summary>
sealed class AppAssetJob
{
    readonly Func<bool> m_isReady;
    readonly Tag m_tagName;
    Action? m_finishDel;

    /// <param name="isReady">Returns whether the asset can be handed over. Called once a frame.</param>
    public AppAssetJob(Tag tagName, Func<bool> isReady, Action finishDel)
    {
        m_tagName = tagName;
        m_isReady = isReady;
        m_finishDel = finishDel;
        Request = new(Abort);
    }

    public Request Request { get; }
    public bool IsDone => m_finishDel == null;

    /// <summary>Ends the job when the asset is ready. The request is already done when the callback runs.</summary>
    public void Update()
    {
        if (m_finishDel is not { } finish || !m_isReady()) return;
        m_finishDel = null;
        Request.Finish();
        finish();
    }

    public void Abort()
    {
        if (IsDone) return;
        m_finishDel = null;
        Request.Finish();
    }

    public void Abort(Tag tagName)
    {
        if (tagName == m_tagName) Abort();
    }
}
