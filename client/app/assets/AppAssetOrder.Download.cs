using Quorel.Engine.Net;

namespace Quorel.Assets;

public static partial class AppAssetOrder
{
    /// <summary>Fetches a file piece by piece, and goes on where it stood after a break.</summary>
    public sealed class Download : Order
    {
        const int StreamBufferSize = 262144;

        /// <summary>Seconds without a byte after which a download that nobody sees is given up.</summary>
        const float StallTime = 5;

        readonly string m_pathStorage;
        HttpTransfer? m_request;

        /// <summary>Bytes of the whole file, 0 while unknown; in the file now; and there when the request began.</summary>
        uint m_sizeMax, m_sizeCache, m_sizeBefore;
        long m_received;
        float m_secTimeout;

        /// <summary>A file of the manifest.</summary>
        public Download(uint version, AppAsset asset) : base(asset.Name, asset, false)
        {
            m_pathStorage = AppAssetManager.PathPrivate + AppAssetManager.PathResource + asset.Name;
            Url = AppAssetManager.GetUrl(version) + asset.Name;
            m_sizeMax = asset.Size;
        }

        /// <summary>Any address, into any file.</summary>
        public Download(string url, string pathStorage, bool isNoUI) : base(pathStorage, null, isNoUI) => (m_pathStorage, Url) = (pathStorage, url);

        public override uint Size => m_sizeCache;

        protected override void send()
        {
            // What is there of a file that is only half here would count as broken and be deleted.
            if (m_sizeCache == 0 && Asset is { } asset && asset.IsDownloaded())
            {
                finish();
                return;
            }
            stop();
            if (m_sizeCache == 0) DeleteFile();
            (m_sizeBefore, m_received) = (m_sizeCache, 0);
            var request = new HttpTransfer(Scene.Current.Service<HttpConnections>(), HttpMethod.Get, Url) { PieceSize = StreamBufferSize, Heard = response };
            if (m_sizeCache > 0) request.Add("Range", $"bytes={m_sizeCache}-");
            m_request = request.Send();
        }

        protected override void stop()
        {
            m_request?.Abort();
            m_request = null;
        }

        void response(HttpTransfer request)
        {
            if (request != m_request || IsError) return;
            if (request.State is TransferState.Failed or TransferState.ConnectionTimedOut or TransferState.TimedOut)
            {
                // What came before the break is kept.
                if (request.IsSuccess) Write(request);
                onError(request.State == TransferState.Failed ? AppResource.ErrorType.Web : AppResource.ErrorType.TimeOut);
                return;
            }
            SetSizeMax(request);
            // Asked for before the pieces are taken: the last ones may come meanwhile, and tell of themselves.
            bool isFinished = request.State == TransferState.Finished;
            if (!request.IsSuccess) onError(AppResource.ErrorType.Web);
            else if (m_sizeMax > m_sizeCache && !AppAssetManager.IsStorageSize(m_sizeMax - m_sizeCache)) onError(AppResource.ErrorType.Storage);
            else if (!Write(request)) onError(AppResource.ErrorType.Write);
            else if (isFinished) Complete();
            if (IsError) stop();
        }

        void SetSizeMax(HttpTransfer request)
        {
            if (m_sizeMax == 0 && request.Length is { } length) m_sizeMax = (uint)Math.Min(length, uint.MaxValue);
        }

        bool Write(HttpTransfer request)
        {
            try
            {
                // A server that doesn't know ranges begins anew, and so does the file.
                if (m_sizeBefore > 0 && m_sizeCache == m_sizeBefore && request.Status != 206) DeleteFile();
                Directory.CreateDirectory(Path.GetDirectoryName(m_pathStorage)!);
                using var file = new FileStream(m_pathStorage, FileMode.Append, FileAccess.Write, FileShare.Read, 0);
                m_sizeCache += (uint)request.MoveTo(file);
                return true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
        }

        void Complete()
        {
            AppAssetManager.ResourceUrl.CleanRetryCount();
            AppAssetManager.ResourceUrl.CleanErrNo();
            if (Verify() is not { } error) finish();
            else
            {
                // Before the error is told, which may send the order again at once.
                DeleteFile();
                onError(error);
            }
        }

        AppResource.ErrorType? Verify()
        {
            if (Asset is { } asset) return asset.Verify() ? null : AppResource.ErrorType.Hash;
            var file = new FileInfo(m_pathStorage);
            return !file.Exists ? AppResource.ErrorType.Write : file.Length == m_sizeMax ? null : AppResource.ErrorType.Hash;
        }

        void DeleteFile()
        {
            if (File.Exists(m_pathStorage)) File.Delete(m_pathStorage);
            m_sizeCache = m_sizeBefore = 0;
        }

        protected override void update()
        {
            if (m_request is not { } request || !IsSend || IsError) return;
            SetSizeMax(request);
            bool grew = request.Received > m_received;
            m_received = request.Received;
            Progress = m_sizeMax == 0 ? 0 : Math.Min((float)Size / m_sizeMax, 0.999f);
            if (grew) m_secTimeout = 0;
            else if (IsNoUI && (m_secTimeout += AppTime.deltaTime) >= StallTime)
            {
                m_secTimeout = 0;
                onError(AppResource.ErrorType.TimeOut);
            }
        }
    }
}
