namespace Quorel.Content.Tool;

/// <summary>How many jobs were made anew, were still good, and are gone, and what went wrong.</summary>
public sealed record PackReport(int MadeCount, int KeptCount,
    int RemovedCount, IReadOnlyList<string> Faults, double Seconds);
