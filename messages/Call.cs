using Comm.Api;

namespace Comm.Core.Api;

/// <summary>One call of the game server. The path lacks the server's address in front and the suffix behind.</summary>
public abstract class Call(enApiType type, string path)
{
    public enApiType Type => type;
    public string Path => path;

    /// <summary>The record that the call sends; null when it sends no bytes.</summary>
    public virtual Type? Request => null;

    public abstract Root ReadAnswer(ReadOnlyMemory<byte> answer);
}

/// <summary>A call that sends nothing but its path.</summary>
public class Call<TRoot>(enApiType type, string path) : Call(type, path) where TRoot : Root, new()
{
    public override Root ReadAnswer(ReadOnlyMemory<byte> answer) => Wire.Unpack<TRoot>(answer);
}

/// <summary>A call that sends a record.</summary>
public sealed class Call<TRequest, TRoot>(enApiType type, string path) : Call<TRoot>(type, path)
    where TRequest : class, IMessage, new()
    where TRoot : Root, new()
{
    public override Type Request => typeof(TRequest);
}
