namespace Quorel.Assets;

public sealed partial class AppResourceManager
{
    /// <summary>
    /// An asset that is being loaded or downloaded. Coroutines may yield the request, which is done when its children
    /// are done, too.
    /// </summary>
    public sealed class Request(Action? abortDel = null) : IPending
    {
        /// <summary>The request of an asset that was there at once.</summary>
        internal static readonly Request Done = new() { m_isDone = true, progress = 1 };

        readonly List<Request> m_children = [];
        Action? m_abortDel = abortDel;
        bool m_isDone;

        /// <summary>The progress from 0 to 1.</summary>
        public float progress;
        public AppResource.ErrorType errorType;

        public bool IsDone => m_isDone && m_children.TrueForAll(static child => child.IsDone);
        public bool IsError => AppResource.IsError(errorType) || m_children.Exists(static child => child.IsError);
        public bool keepWaiting => !IsDone;
        bool IPending.IsPending => keepWaiting;

        public void Finish()
        {
            progress = 1;
            m_abortDel = null;
            m_isDone = true;
        }

        /// <summary>Calls the abort callback that the constructor got, unless the request is finished.</summary>
        public void Abort() => m_abortDel?.Invoke();
        [ForPatches] public void AddChild(Request request) => m_children.Add(request);
        public void AddChild(IEnumerable<Request> requests) => m_children.AddRange(requests);
    }
}
