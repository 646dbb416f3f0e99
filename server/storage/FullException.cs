namespace Quorel.Server.Storage;

/// <summary>Thrown when there is no room left on the disk.</summary>
public sealed class FullException(string message) : IOException(message);
