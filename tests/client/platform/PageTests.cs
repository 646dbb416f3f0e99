/*
 * Checks the game's web views against a local server, and the parts that turn HTML into blocks and
 * place a page on the screen. The constructor builds a scene with a camera and a UI root, starts
 * the server and makes it the current one of two addresses before the managers are added.
 * ServePages gives the same page for every path and notes each request, so the tests follow links
 * by tapping and compare what was asked for.
 */
using System.Net;
using System.Numerics;
using Quorel.Engine.Pages;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Net;
using Quorel.Platform;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class PageTests : IDisposable
{
    readonly TestScene m_testScene = new();
    readonly HttpListener m_server = new();
    readonly List<string> m_requests = [];
    readonly string m_address;

    public PageTests()
    {
        var root = new SceneObject("UIRoot");
        root.Add<UiRoot>();
        root.Add<Panel>();
        new SceneObject("Camera") { Position = new(0, 0, -1) }.Add<Camera>();
        // HttpListener needs a port by number, so a listener on port 0 finds a free one and lets
        // it go again. The prefix must end with a slash.
        using (var freePort = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            freePort.Start();
            m_address = $"http://127.0.0.1:{((IPEndPoint)freePort.LocalEndpoint).Port}/";
        }
        m_server.Prefixes.Add(m_address);
        m_server.Start();
        _ = ServePages();
        ApiType.ServerAddresses = new(["http://old.example/", m_address]);
        // The first call gives the old address and the second gives the local one, which stays
        // current.
        ApiType.ServerAddresses.Next();
        ApiType.ServerAddresses.Next();
        new SceneObject("Resource").Add<ApiCommManager>();
        new SceneObject("Pages", root).Add<AppWebViewManager>();
        m_testScene.Scene.RunFrame();
    }

    public void Dispose()
    {
        // The addresses are static, so they would otherwise outlive this server.
        ApiType.ServerAddresses = new([]);
        m_testScene.Dispose();
        m_server.Close();
    }

    async Task ServePages()
    {
        while (m_server.IsListening)
        {
            HttpListenerContext call;
            // Closing the server breaks off the wait with one of these exceptions, which ends the
            // loop.
            try { call = await m_server.GetContextAsync(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { return; }
            // Requests arrive beside the test's thread, hence the lock. Trim removes the space
            // left when there is no X-Server-Id, as with the second view.
            lock (m_requests) m_requests.Add($"{call.Request.RawUrl} {call.Request.Headers["X-Server-Id"]}".Trim());
            call.Response.Close("""
                <html><head><title>No</title></head><body><h1>News &amp; weather</h1><script>alert(1)</script>
                <p>Fog. <a href="/more.html">More</a></p>
                <p><a href="https://elsewhere.example/">Elsewhere</a></p>
                <a class="button" href="quorel://change-scene?screen_id=1030&type=event&param=7">Home</a></body></html>
                """u8.ToArray(), willBlock: false);
        }
    }

    [Fact]
    public void Links_lead_to_screens_and_to_other_pages()
    {
        string? pressedLink = null;
        AppWebViewManager.SetOnPressCallBack((screen, type, param) => pressedLink = $"screen {screen}, {type} {param}");
        // The address names the old server, yet the request must reach the current one, with the
        // line and the server's id added.
        Assert.True(AppWebViewManager.UrlLoad("http://old.example/news.html?day=1"));
        AppWebViewManager.WebviewReSize(null);
        var player = new PlayingHand(m_testScene.Touches);
        m_testScene.Until(() => player.Sees("News & weather"));
        Assert.False(player.Sees("alert"));
        Assert.Equal(["/news.html?day=1&line=2 10001"], m_requests);

        m_testScene.Until(() => player.Tap("Home"));
        m_testScene.Until(() => pressedLink != null);
        Assert.Equal("screen 1030, event 7", pressedLink);
        m_testScene.Until(() => player.Tap("More"));
        m_testScene.Until(() => m_requests.Count == 2);
        Assert.Equal("/more.html 10001", m_requests[1]);

        m_testScene.Until(() => player.Tap("‹ Back"));
        m_testScene.Until(() => m_requests.Count == 3);
        // Going back asks the server for the first page again, with the same address and header.
        Assert.Equal(m_requests[0], m_requests[2]);
        // The first page must be back, as a tap on the page that leaves would be lost.
        m_testScene.Until(() => !player.Sees("‹ Back"));
        m_testScene.Until(() => player.Tap("Elsewhere"));
        // A link to another host goes to the device's browser and not to the view.
        m_testScene.Until(() => m_testScene.Device.OpenedAddresses.Count > 0);
        Assert.Equal(["https://elsewhere.example/"], m_testScene.Device.OpenedAddresses);

        AppWebViewManager.WebViewHide();
        Assert.False(player.Sees("News & weather"));
    }

    [Fact]
    public void A_second_view_hands_on_what_its_page_says()
    {
        var messages = new List<string>();
        var view = new SceneObject("Second", m_testScene.Scene.Find("UIRoot")).Add<PluginWebViewObject>();
        // Both handlers write to one list, so the order of presses and errors can be checked. A
        // pressed link arrives here whole, not split into screen, type and param.
        view.Init(messages.Add, errorHandler: why => messages.Add($"error {why}"));
        view.SetMargins(left: 100, top: 40, right: 100, bottom: 40);
        view.SetVisibility(true);
        view.LoadURL(m_address + "a%20page.html");
        var player = new PlayingHand(m_testScene.Touches);
        m_testScene.Until(() => player.Tap("Home"));
        m_testScene.Until(() => messages.Count > 0);
        Assert.StartsWith("quorel://change-scene", messages[0]);
        // The game's web view runs no scripts, so the page stays as it is.
        view.EvaluateJS("alert(1)");
        Assert.True(player.Sees("News & weather"));
        view.LoadURL("file:///etc/passwd");
        // No frame has run since the call, so the error must be told before LoadURL returns. The
        // single request below shows that the server wasn't asked.
        Assert.StartsWith("error", messages[1]);
        Assert.Equal(["/a%20page.html"], m_requests);
    }

    /// <summary>
    /// Each block is written as kind, text or picture, and link after "&gt;". A block holds one
    /// link, so in the fourth case "or" stays with the first link and the second one starts a new
    /// block. Tags left open, unknown tags and stray "&lt;" must not lose the words around them.
    /// </summary>
    [Theory]
    [InlineData("<p>a <b>b</b> c", "Text a [AA0000]b[-] c")]
    [InlineData("<ul><li>one<li>two</ul>x<br>y", "Item one|Item two|Text x\ny")]
    [InlineData("<h2>t</h2><hr><img src=\"p.png\"><style>h1{}</style>", "Heading t|Line |Picture p.png")]
    [InlineData("see <a href=\"1\">this</a> or <a href=\"2\">that</a>",
        "Text see [0000AA]this[-] or >1|Text [0000AA]that[-] >2")]
    [InlineData("<!-- no --><unknown x=\"1\">words</unknown> 1 < 2 <", "Text words 1 2")]
    public void Plain_html_becomes_blocks(string html, string expected) => Assert.Equal(expected, string.Join('|',
        new PageReader(linkColour: "0000AA", strongColour: "AA0000").Read(html).Select(block =>
            $"{block.Kind} {block.Text}{block.Picture}{(block.Link == null ? "" : $" >{block.Link}")}")));

    /// <summary>
    /// Insets are top, left, bottom and right in window pixels. In the second case the sides are
    /// (1136 - 800) / 2 = 168, and the height leaves 120 above and below, which panelY 20 turns
    /// into 100 and 140, as a positive y moves the panel up. A window 1280 high doubles them all.
    /// The last case shows that the scale follows the height: 1440 - 1136 leaves 152 on each side.
    /// </summary>
    [Theory]
    [InlineData(1136, 640, 1136, 640, 0, "0 0 0 0")]
    [InlineData(1136, 640, 800, 400, 20, "100 168 140 168")]
    [InlineData(2272, 1280, 800, 400, 20, "200 336 280 336")]
    [InlineData(1440, 640, 1136, 640, 0, "0 152 0 152")]
    public void A_page_lies_over_its_panel(
        int windowWidth, int windowHeight, float panelWidth, float panelHeight, float panelY, string expectedInsets)
    {
        var insets = PageInsets.Of(new Vector2(windowWidth, windowHeight), new(panelWidth, panelHeight), panelY);
        Assert.Equal(expectedInsets, $"{insets.Top} {insets.Left} {insets.Bottom} {insets.Right}");
    }
}
