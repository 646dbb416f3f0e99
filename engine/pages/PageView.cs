using System.Text;
using Quorel.Engine.Net;
using Quorel.Engine.Text;

namespace Quorel.Engine.Pages;

/// <summary>
/// Shows web pages of the plain kind within margins of the window. It runs no scripts and keeps no cookies and no
/// copies: every showing asks the server anew. A link whose scheme stands in <see cref="ReportedLinkSchemes"/> is
/// reported instead of followed.
/// </summary>
public sealed partial class PageView : Component
{
    const int MaxPageBytes = 1 << 20, MaxPictureBytes = 4 << 20, MaxPictures = 40;
    static readonly TimeSpan s_timeout = TimeSpan.FromSeconds(15);

    readonly List<(string Name, string Value)> m_headers = [];
    readonly List<HttpTransfer> m_transfers = [];
    Uri? m_address;

    public HashSet<string> ReportedLinkSchemes { get; } = [];
    public Action<PageMessage>? Message { get; set; }

    /// <summary>Called with true when a page is shown, and with false and the reason when it can't be.</summary>
    public Action<bool, string>? Loaded { get; set; }

    /// <summary>The address to which the first line of the next page leads back; null for no such line.</summary>
    public string? PreviousAddress { get; set; }
    public string BackText { get; set; } = "‹ Back";

    /// <summary>The text in place of a page that couldn't be loaded.</summary>
    public string FailureText { get; set; } = "";

    public void SetHeader(string name, string value)
    {
        m_headers.RemoveAll(header => header.Name == name);
        m_headers.Add((name, value));
    }

    public void ClearHeaders() => m_headers.Clear();
    public void Show() => Object.Active = true;
    public void Hide() => Object.Active = false;

    /// <param name="address">Empty for an empty page.</param>
    /// <param name="startScroll">How far down the page is scrolled at first.</param>
    public void Load(string address, float startScroll = 0)
    {
        // Pages run no scripts, also none that the program asks for.
        if (address.StartsWith("javascript:", StringComparison.OrdinalIgnoreCase)) return;
        m_startScroll = startScroll;
        Stop();
        if (address == "")
        {
            Clear();
            return;
        }
        if (!Uri.TryCreate(address, UriKind.Absolute, out m_address) || m_address.Scheme is not ("http" or "https"))
            Fail($"{address} is no page");
        else Fetch(m_address, m_headers, MaxPageBytes, page => ShowHtml(Encoding.UTF8.GetString(page)), Fail);
    }

    void Fetch(Uri address, IEnumerable<(string Name, string Value)> headers,
        int maxBytes, Action<byte[]> onLoaded, Action<string>? onFailed)
    {
        var transfer = new HttpTransfer(Scene.Current.GetService<HttpConnections>(),
            HttpMethod.Get, address.AbsoluteUri)
        {
            Timeout = s_timeout, MaxBytes = maxBytes,
            OnEnded = endedTransfer =>
            {
                m_transfers.Remove(endedTransfer);
                if (IsDiscarded) return;
                if (endedTransfer is { State: TransferState.Finished, IsSuccess: true }) onLoaded(endedTransfer.Body);
                else onFailed?.Invoke(endedTransfer.Failure?.Message ?? $"{endedTransfer.Status} for {address}");
            },
        };
        foreach (var (name, value) in headers) transfer.AddHeader(name, value);
        m_transfers.Add(transfer);
        transfer.Send();
    }

    void Fail(string reason)
    {
        Clear();
        if (FailureText != "") ShowBlocks([.. BackLink, new(BlockKind.Text, FailureText)]);
        Loaded?.Invoke(false, reason);
    }

    void ShowHtml(string html)
    {
        ShowBlocks([.. BackLink, .. new PageReader(CodeOf(Style.Link), CodeOf(Style.Title)).Read(html)]);
        Loaded?.Invoke(true, "");
    }

    PageBlock[] BackLink =>
        PreviousAddress == null
            ? []
            : [new(BlockKind.Text, $"[{CodeOf(Style.Link)}]{BackText}{TextLayout.EndOfColour}", PreviousAddress)];

    /// <summary>Returns a colour as texts name it: six digits, without its alpha.</summary>
    static string CodeOf(Colour colour) => $"{colour}"[..6];

    void Follow(string link)
    {
        string address = m_address != null && Uri.TryCreate(m_address, link, out var absoluteAddress)
            ? absoluteAddress.AbsoluteUri
            : link;
        var message = PageMessage.Read(address);
        if (ReportedLinkSchemes.Contains(message.Scheme)) Message?.Invoke(message);
        else Load(address);
    }

    void Stop()
    {
        foreach (var transfer in m_transfers) transfer.Abort();
        m_transfers.Clear();
    }

    protected override void Gone()
    {
        Stop();
        Clear();
        m_whiteTexture.Dispose();
    }
}
