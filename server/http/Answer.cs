namespace Quorel.Server.Http;

/// <summary>The result of a call: its content, or the status that says why there is none.</summary>
public readonly record struct Answer<TBody>(enStatusCode Status, TBody? Body) where TBody : class
{
    public static implicit operator Answer<TBody>(TBody body) => new(enStatusCode.OK, body);
    public static implicit operator Answer<TBody>(enStatusCode status) => new(status, Body: null);
}
