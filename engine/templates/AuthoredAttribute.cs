namespace Quorel.Engine.Templates;

/// <summary>
/// Marks a field or property of a component that templates write and copies take along. On a plain class or struct, all
/// its fields and settable properties are authored. A member that may stay empty has a nullable type; all others must
/// be filled or bound.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AuthoredAttribute : Attribute;
