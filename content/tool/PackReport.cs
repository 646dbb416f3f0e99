namespace Quorel.Content.Tool;

public sealed record PackReport(int MadeCount, int KeptCount, int RemovedCount, IReadOnlyList<string> Faults, double Seconds);
