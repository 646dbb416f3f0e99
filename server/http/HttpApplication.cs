using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http.Features;

namespace Quorel.Server.Http;

/// <summary>Passes calls and payments to one endpoint and requests for files to the other.</summary>
sealed class HttpApplication(CallEndpoint calls, FileEndpoint files) : IHttpApplication<HttpContext>
{
    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public Task ProcessRequestAsync(HttpContext context)
    {
        if (context.Request.Path.StartsWithSegments("/pay", out var order))
            return calls.Pay(context, order.Value!.Trim('/'));
        if (HttpMethods.IsPost(context.Request.Method)) return calls.Answer(context);
        if (HttpMethods.IsGet(context.Request.Method) || HttpMethods.IsHead(context.Request.Method))
            return files.Answer(context);
        context.Response.StatusCode = StatusCodes.Status405MethodNotAllowed;
        return Task.CompletedTask;
    }

    public void DisposeContext(HttpContext context, Exception? exception) { }
}
