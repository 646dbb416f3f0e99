using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

public static partial class AppAssetOrder
{
    /// <summary>One file to be fetched, and everybody who waits for it.</summary>
    public abstract class Order(string path, AppAsset? asset, bool isNoUI)
    {
        sealed class Callback(Request request, Tag tagName, Action<string>? finishDel)
        {
            public readonly Tag tagName = tagName;
            public readonly Request request = request;
            public Action<string>? finishDel = finishDel;

            public void End(AppResource.ErrorType error)
            {
                if (request.IsDone) return;
                request.errorType = error;
                request.Finish();
            }
        }

        readonly List<Callback?> m_callbacks = [];
        bool m_isFinished;

        public AppResource.ErrorType ErrorType { get; private set; }
        public bool IsSend { get; private set; }

        /// <summary>Only an abort still acts on it.</summary>
        public bool IsFreeze { get; private set; }

        /// <summary>Shows neither progress nor errors, and gives up by itself.</summary>
        public bool IsNoUI => isNoUI;
        public string Url { get; protected set; } = "";

        /// <summary>0 to 1.</summary>
        public float Progress { get; protected set; }
        public bool IsDone => m_isFinished;
        public bool IsError => AppResource.IsError(ErrorType);
        public AppAsset? Asset => asset;
        public uint SizeMax => asset?.Size ?? 0;

        /// <summary>Bytes that have come.</summary>
        public abstract uint Size { get; }
        bool IsAlive => !m_isFinished && !IsFreeze;

        protected abstract void send();
        protected abstract void update();

        /// <summary>Stops the transfer; what has come may stay for the next one.</summary>
        protected abstract void stop();
        protected abstract void onFinish();

        public Request Add(Tag tagName, Action<string>? finishDel)
        {
            var request = new Request(static () => App.Assert("ダウンロード中断禁止！"));
            m_callbacks.Add(new(request, tagName, finishDel));
            return request;
        }

        public void Send()
        {
            if (!IsAlive || IsSend) return;
            IsSend = true;
            send();
        }

        public void Update()
        {
            if (!IsAlive) return;
            foreach (var callback in m_callbacks)
                if (callback is { request.IsDone: false }) callback.request.progress = Progress;
            update();
        }

        public void Freeze()
        {
            if (!IsAlive) return;
            IsFreeze = true;
            stop();
        }

        /// <summary>Stops the transfer until <see cref="Retry"/>.</summary>
        public void Cancel()
        {
            if (IsAlive) stop();
        }

        /// <param name="url">Another line of the server, or null for the same.</param>
        public void Retry(string? url)
        {
            if (!IsAlive) return;
            if (url != null)
                Url = new UriBuilder(Url)
                {
                    Host = new Uri(url).Host, Port = new Uri(url).Port, Scheme = new Uri(url).Scheme
                }.Uri.AbsoluteUri;
            ErrorType = AppResource.ErrorType.None;
            IsSend = false;
        }

        public void Abort()
        {
            if (m_isFinished) return;
            ErrorType = AppResource.ErrorType.Abort;
            finish();
        }

        /// <summary>Those who asked under the tag no longer wait; without others the order ends.</summary>
        public void AbortTag(Tag tagName)
        {
            if (!IsAlive || m_callbacks.Count == 0) return;
            for (int i = 0; i < m_callbacks.Count; i++)
            {
                if (m_callbacks[i] is not { } callback || callback.tagName != tagName) continue;
                m_callbacks[i] = null;
                callback.End(AppResource.ErrorType.Abort);
            }
            if (m_callbacks.TrueForAll(static callback => callback == null)) Abort();
        }

        /// <summary>Tells everybody who still waits. Only those hear whose file has come.</summary>
        protected void finish()
        {
            Progress = 1;
            m_isFinished = true;
            onFinish();
            asset?.ClearOrder();
            foreach (var callback in m_callbacks.ToArray())
            {
                if (callback == null) continue;
                callback.End(ErrorType);
                if (!IsError) callback.finishDel?.Invoke(path);
            }
            m_callbacks.Clear();
        }

        protected void onError(AppResource.ErrorType errorType)
        {
            ErrorType = errorType;
            if (isNoUI) finish();
            else AppResource.OpenErrorDialog(errorType, path);
        }
    }
}
