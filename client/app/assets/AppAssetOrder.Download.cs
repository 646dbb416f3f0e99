using Quorel.Engine.Net;

namespace Quorel.Assets;

public static partial class AppAssetOrder
{
    /// <summary>Fetches a file when its turn comes.</summary>
    public sealed class Download : Order
    {
        /// <summary>The seconds without a byte after which a download without a display is given up.</summary>
        const float StallTime = 5;

        /// <summary>The most progress that is shown for a file whose last byte hasn't come.</summary>
        const float MaxUnfinishedProgress = 0.999f;

        readonly TransferQueue m_transferQueue;
        readonly FileDownload m_file;

        /// <summary>Stops the attempt that is waiting or under way.</summary>
        CancellationTokenSource m_cancellation = new();
        uint m_sizeNow;
        int m_seenStillMakingAnswers;
        float m_secTimeout;
        ref float SecondsWithoutData => ref m_secTimeout;

        /// <summary>Creates the download of a file of the manifest.</summary>
        public Download(TransferQueue transferQueue, uint version, AppAsset asset)
            : base(asset.Name, asset, isNoUI: false)
        {
            Url = AppAssetManager.GetUrl(version) + asset.Name;
            m_transferQueue = transferQueue;
            m_file = new(AppAssetManager.PathPrivate + AppAssetManager.PathResource + asset.Name, asset,
                Scene.Current.GetService<HttpConnections>());
        }

        /// <summary>Creates a download from any address into any file.</summary>
        public Download(TransferQueue transferQueue, string url, string pathStorage, bool isNoUI)
            : base(pathStorage, asset: null, isNoUI)
        {
            Url = url;
            m_transferQueue = transferQueue;
            m_file = new(pathStorage, asset: null, Scene.Current.GetService<HttpConnections>());
        }

        public override uint Size => m_file.Size;

        protected override void send()
        {
            stop();
            var scene = Scene.Current;
            string url = Url;
            var cancellation = m_cancellation = new();
            m_transferQueue.Add(Fetch, SizeMax);

            async Task Fetch()
            {
                var error = await m_file.Fetch(url, cancellation.Token);
                scene.RunNextFrame(() => { if (!cancellation.IsCancellationRequested) response(error); });
            }
        }

        protected override void stop() => m_cancellation.Cancel();

        protected override void onFinish()
        {
            stop();
            if (IsError) _ = m_file.DeletePartial();
        }

        void response(AppResource.ErrorType error)
        {
            if (error != AppResource.ErrorType.None)
            {
                onError(error);
                return;
            }
            // Only a file of the manifest, whose checksum was right, ends the count of failures. Otherwise the game
            // would fetch a broken manifest for ever.
            if (Asset != null) AppAssetManager.ForgetFailures();
            finish();
        }

        protected override void update()
        {
            if (IsError || !m_file.IsTransferring) return;
            Progress = m_file.SizeMax == 0 ? 0 : Math.Min((float)Size / m_file.SizeMax, MaxUnfinishedProgress);
            if (m_file.StillMakingAnswerCount != m_seenStillMakingAnswers)
            {
                m_seenStillMakingAnswers = m_file.StillMakingAnswerCount;
                SecondsWithoutData = 0;
                AppDownloadProgress.NoteServerIsMakingFile();
            }
            if (Size != m_sizeNow)
            {
                m_sizeNow = Size;
                SecondsWithoutData = 0;
            }
            else if (IsNoUI && (SecondsWithoutData += AppTime.deltaTime) >= StallTime)
            {
                SecondsWithoutData = 0;
                onError(AppResource.ErrorType.TimeOut);
            }
        }
    }
}
