namespace Quorel.Server.Storage;

/// <summary>A file isn't a database, or not a whole one.</summary>
public sealed class DamagedException(string message) : IOException(message);
