using System.Net;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http.Features;

namespace Quorel.Server.Http;

/// <summary>Passes calls and payments to one endpoint and requests for files to the other.</summary>
sealed class HttpApplication(CallEndpoint calls, FileEndpoint files) : IHttpApplication<HttpContext>
{
    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public Task ProcessRequestAsync(HttpContext context)
    {
        if (!IsThisComputer(context.Request.Host.Host))
        {
            context.Response.StatusCode = StatusCodes.Status421MisdirectedRequest;
            return Task.CompletedTask;
        }
        if (context.Request.Path.StartsWithSegments("/pay", out var order))
            return calls.Pay(context, order.Value!.Trim('/'));
        if (HttpMethods.IsPost(context.Request.Method)) return calls.Answer(context);
        if (HttpMethods.IsGet(context.Request.Method) || HttpMethods.IsHead(context.Request.Method))
            return files.Answer(context);
        context.Response.StatusCode = StatusCodes.Status405MethodNotAllowed;
        return Task.CompletedTask;
    }

    /// <summary>
    /// A web page in the player's browser can have its own name stand for this computer, and would then speak here as
    /// the game does.
    /// </summary>
    static bool IsThisComputer(string host) =>
        host.Equals("localhost", StringComparison.OrdinalIgnoreCase)
            || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);

    public void DisposeContext(HttpContext context, Exception? exception) { }
}
