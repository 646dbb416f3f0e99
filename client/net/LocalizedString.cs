namespace Quorel.Net;

public static class LocalizedString
{
    public static class MailAdress
    {
        /// <summary>The address to which players write for help.</summary>
        public const string MailAddress = Sys.MailAddress;
    }

    public static class URL
    {
        public const string OrderURL = App.OrderURL;
    }

    /// <summary>The addresses ("lines") of a server. All are equivalent: when one fails, the next is tried.</summary>
    public sealed class ServerURL(IReadOnlyList<string> urls)
    {
        /// <summary>How often one address is tried again before the next one's turn.</summary>
        public const int MaxEachRetry = 1;

        readonly int[] mErrNo = new int[urls.Count], mRetryCount = new int[urls.Count];

        /// <summary>The index of the address in use; -1 before the first <see cref="Next"/>.</summary>
        public int Idx { get; private set; } = -1;
        public int Count => urls.Count;
        public int MaxTotalRetry => urls.Count;
        public int TotalRetryCount => mRetryCount.Sum();

        /// <summary>Notes how the last call to the address in use has failed.</summary>
        public int CurrentLineErrNo { set { if (Idx >= 0) mErrNo[Idx] = value; } }

        /// <summary>The last failure of each address, four digits each.</summary>
        public string ErrNo => string.Concat(mErrNo.Select(number => $"{number:0000}"));

        /// <summary>Changes to the next address and returns it; empty when there is none.</summary>
        public string Next()
        {
            if (Count == 0) return "";
            Idx = (Idx + 1) % Count;
            return Current();
        }

        public string Current() => Idx < 0 ? "" : WithSlash(urls[Idx]);
        public string[] All() => [.. urls.Select(WithSlash)];
        public int CurrentRetryCount() => Idx < 0 ? 0 : mRetryCount[Idx];
        public void AddCurrentRetryCount() { if (Idx >= 0) mRetryCount[Idx]++; }
        public void CleanErrNo() => Array.Clear(mErrNo); // forgets the last failure of each address
        public void CleanRetryCount() => Array.Clear(mRetryCount);

        static string WithSlash(string url) => url.EndsWith('/') ? url : url + "/";
    }
}
