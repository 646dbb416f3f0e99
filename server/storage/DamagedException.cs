namespace Quorel.Server.Storage;

/// <summary>Thrown when a file isn't a database, or not a whole one.</summary>
public sealed class DamagedException(string message) : IOException(message);
