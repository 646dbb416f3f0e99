namespace Quorel.Content.Tool;

public sealed record PackReport(int Made, int Kept, int Removed, IReadOnlyList<string> Faults, double Seconds);
