namespace Quorel.Features.Growth;

/// <summary>A card as it was before it learnt, for whoever shows the way.</summary>
public sealed record GrowthBefore(int Level, uint Exp, int StarLevel, int StarExp);
