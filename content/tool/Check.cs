namespace Quorel.Content.Tool;

/// <summary>A check of the content. It passes when it finds no faults; a fault says where and what.</summary>
public sealed record Check(string Name, Func<IEnumerable<string>> Faults);
