using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Assets;

public static partial class AppAssetOrder
{
    /// <summary>One file to be downloaded, with the requests of all callers who wait for it.</summary>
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

        /// <summary>Whether the order is stopped for good, so that only an abort still has an effect.</summary>
        public bool IsFreeze { get; private set; }

        /// <summary>Whether the download shows neither progress nor errors, and gives up by itself.</summary>
        public bool IsNoUI => isNoUI;
        public string Url { get; protected set; } = "";

        /// <summary>The part of the file that has arrived, from 0 to 1.</summary>
        public float Progress { get; protected set; }
        public bool IsDone => m_isFinished;
        public bool IsError => AppResource.IsError(ErrorType);
        public AppAsset? Asset => asset;
        public uint SizeMax => asset?.Size ?? 0;

        /// <summary>The number of bytes that have arrived.</summary>
        public abstract uint Size { get; }
        bool IsAlive => !m_isFinished && !IsFreeze;

        protected abstract void send();
        protected abstract void update();

        /// <summary>Stops the transfer. What has arrived may stay for the next attempt.</summary>
        protected abstract void stop();
        protected abstract void onFinish();

        public Request Add(Tag tagName, Action<string>? finishDel)
        {
            var request = new Request(static () => App.Assert("ダウンロード中断禁止！")); // a caller can't stop a download
            m_callbacks.Add(new(request, tagName, finishDel));
            return request;
        }

        public void Send()
        {
            bool wasSentBefore = IsSend;
            if (!IsAlive || wasSentBefore) return;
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

        /// <param name="url">Another address of the server, or null for the same.</param>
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

        /// <summary>Aborts the requests made under the tag. The order ends when no other request is left.</summary>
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

        /// <summary>Ends the order and all its requests. Their callbacks only run when the file has arrived.</summary>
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
