namespace Quorel.Server.Storage;

/// <summary>Tells how a damaged file of players was replaced.</summary>
/// <param name="CopyTime">The time of the copy that took the file's place; null when there was none.</param>
/// <param name="DamagedPath">The path at which the damaged file is kept.</param>
public sealed record FileRestoration(DateTime? CopyTime, string DamagedPath);
