namespace Quorel.Server.Storage;

/// <summary>The file with the players was damaged.</summary>
/// <param name="Copied">From when the copy is that took its place; null when there was none.</param>
/// <param name="Aside">Where the damaged one is kept.</param>
public sealed record Rescue(DateTime? Copied, string Aside);
