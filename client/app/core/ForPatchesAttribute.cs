namespace Quorel.Core;

/// <summary>
/// Marks a method, or a class with all its methods, that the game itself doesn't call: patches and scripts know it by
/// name.
/// </summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Class)]
public sealed class ForPatchesAttribute : Attribute;
